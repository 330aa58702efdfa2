/*
 * Builds the form for joining the union and turns it into the sheet that is sent. Sex and birth
 * month are computed from the ID number, while unit and temporary union live in the user store,
 * where the picker pages put them. Dictionary lists fill the choice rows once they arrive. The
 * caller gets the form, the cards to show and sheet(), which reads the values at the moment it is
 * called.
 */
import { computed, nextTick, ref, toRef } from 'vue'
import type { FormCard } from '@/components/form/rows'
import { useForm } from '@/components/form/useForm'
import { formatDate } from '@/common/dates'
import { $test, isIdCard } from '@/common/validators'
import { openPage, toast } from '@/kit'
import type { JoinSheet } from '@/services/union'
import { useUser } from '@/store/user'
import { useDictionary } from './useDictionary'

/** The member data sheet: its cards, what must be filled in, and what is sent. */
export function useJoinSheet(name = '', idNumber = '') {
  const user = useUser()
  // A row can only use a list named here, as choices() finds no options for other names.
  // socialSecurity stands twice without doubling its options: useDictionary keeps one list per
  // name and fills it only while it is empty.
  const choices = useDictionary(
    'cardType,regionalisation,sex,nation,socialSecurity,tecGradeCode,politicsStatus,standaedCulture,jobStatus,memberStatus,personalIdentity,proTech,censusType,socialSecurity,isLaborDispatch,isMember',
  )

  // An ID number that comes without a name is dropped, and the field starts empty.
  const cardNo = ref(name && idNumber)
  /** Sex and birth month stand in the ID number. */
  const known = computed(() => (isIdCard(cardNo.value) ? cardNo.value : ''))
  // Empties a number that isIdCard refuses, which also empties the sex and birth month computed
  // from it. Runs when the field changes, and once at the start if a name was handed in.
  const checkIdNumber = () => {
    if (known.value) return
    const fault = '身份证号码有误，请检查后重新输入！'
    toast(fault)
    cardNo.value = ''
    // Emptying it is a change, and a change takes its field's fault away.
    void nextTick(() => form.blame('cardNo', fault))
  }
  // This runs before form exists. That works only because checkIdNumber touches form inside
  // nextTick, after this function has gone on to create it.
  if (name) checkIdNumber()

  // Refs and computed values stand beside plain ones, so emptying cardNo above also empties the
  // field. In the ID number, digits 7 to 14 reading 19900307 give the birth month 1990-03, and the
  // 17th digit gives the sex: 3 is odd, so '1'; 4 is even, so '2'. The check on cardNo looks at
  // sex, which is empty whenever the number isn't valid. Unit and temporary union may both be
  // empty, but not both set.
  const form = useForm(
    {
      memName: name,
      cardNo,
      nation: '',
      sex: computed(() => known.value && (Number(known.value[16]) % 2 ? '1' : '2')),
      birthDate: computed(() => known.value.replace(/^.{6}(....)(..).*/, '$1-$2')),
      standaedCulture: '',
      politicsStatus: '',
      censusType: '',
      jobStatus: '',
      contactPhone: '',
      regionalisation: '',
      unit: toRef(user, 'rh_ssdw'),
      unitId: toRef(user, 'rh_ssdw_code'),
      temporaryUnion: toRef(user, 'rh_lsgh'),
      temLaborunCode: toRef(user, 'rh_lsgh_code'),
      personalIdentity: '',
      joinWorkTime: '',
      proTech: '',
      tecGradeCode: '',
      isLaborDispatch: '',
      socialSecurity: [] as string[],
    },
    [
      ['cardNo', ({ sex }) => sex, '请选择您的性别'],
      [
        'unit',
        ({ unit, temporaryUnion }) => !unit || !temporaryUnion,
        '所属单位和临时工会只能选一项，已为您清空，请重新选择！',
        { mend: user.ru_clears },
      ],
      ['personalIdentity', ({ personalIdentity }) => personalIdentity, '身份不能为空'],
      ['contactPhone', ({ contactPhone }) => !contactPhone || $test.mobile(contactPhone), '联系电话有误，请重填'],
      ['regionalisation', ({ regionalisation }) => regionalisation, '区划不能为空'],
      ['politicsStatus', ({ politicsStatus }) => politicsStatus, '政治面貌不能为空'],
      ['standaedCulture', ({ standaedCulture }) => standaedCulture, '学历不能为空'],
      ['proTech', ({ proTech }) => proTech, '专业技术任职资格不能为空'],
      ['socialSecurity', ({ socialSecurity }) => socialSecurity.length, '社会保险缴纳不能为空'],
      ['censusType', ({ censusType }) => censusType, '户籍类型不能为空'],
      ['tecGradeCode', ({ tecGradeCode }) => tecGradeCode, '工人技术等级不能为空'],
      ['isLaborDispatch', ({ isLaborDispatch }) => isLaborDispatch, '是否劳务派遣不能为空'],
      ['joinWorkTime', ({ joinWorkTime }) => joinWorkTime, '参加工作时间不能为空'],
    ],
    { records: '/pages/form/rhjdcx/rhjdcx' },
  )
  const { values } = form

  /** Nobody holds both a professional title and a worker's grade: a choice in one list sets the other to its first entry, "无". */
  const keepOne = (own: 'proTech' | 'tecGradeCode', other: typeof own, otherLabel: string) => (value: string) => {
    // Choosing the first entry leaves the other list alone only if that entry is really called
    // "无".
    const [first] = choices(own).options
    // The other list's first entry is taken as its "无" without a look at its text, so the order of
    // the service's lists matters.
    const none = choices(other).options[0]?.value
    // A list that hasn't come has nothing to be set to.
    if (none === undefined || (value === first?.value && first.text === '无')) return
    // The message appears only when a real choice is about to be replaced. An empty field, or one
    // already at its first entry, is set silently.
    if (values[other] && values[other] !== none)
      toast(`专业技术任职资格与工人技术等级只能选择一个或全部是无，已为您设置${otherLabel}为无`, { ms: 3000 })
    // This fills an empty field too, so one choice can satisfy the required checks of both rows.
    values[other] = none
  }

  // The month row ends at December of this year, so it still offers months to come;
  // checkStartOfWork empties those.
  const thisYear = new Date().getFullYear()
  function checkStartOfWork(month: string) {
    // Both sides are compared as texts, which holds only while formatDate begins with the year and
    // a two-digit month, like the month value.
    if (month <= formatDate(Date.now())) return
    toast('参加工作时间不得超过当前时间！')
    values.joinWorkTime = ''
  }

  // Shared by sex and birth month, which are computed and can't be typed in.
  const fromIdNumber = { kind: 'shown', placeholder: '输入身份证号码自动识别' } as const
  // The cards are built once, before the dictionary lists arrive. Their rows hold the reactive
  // option arrays that useDictionary later fills in place; a list swapped for a new array would
  // never reach them.
  const cards: FormCard<typeof values>[] = [
    {
      title: '个人信息',
      rows: [
        { key: 'memName', label: '姓名', placeholder: '请输入您的姓名', autocomplete: 'name' },
        {
          key: 'cardNo',
          label: '证件号码',
          placeholder: '请输入您的身份证号码',
          kind: 'idCard',
          onChange: checkIdNumber,
          required: true,
        },
        { key: 'nation', label: '民族', ...choices('nation') },
        {
          key: 'sex',
          label: '性别',
          ...fromIdNumber,
          options: [
            { text: '男', value: '1' },
            { text: '女', value: '2' },
          ],
        },
        { key: 'birthDate', label: '出生年月', ...fromIdNumber },
      ],
    },
    {
      title: '基本情况',
      rows: [
        { key: 'standaedCulture', label: '学历', ...choices('standaedCulture'), required: true },
        { key: 'politicsStatus', label: '政治面貌', ...choices('politicsStatus'), required: true },
        { key: 'censusType', label: '户籍类型', ...choices('censusType'), required: true },
        { key: 'jobStatus', label: '就业情况', ...choices('jobStatus') },
        { key: 'contactPhone', label: '联系电话', kind: 'phone', placeholder: '请输入您的联系电话(可不填)' },
      ],
    },
    {
      title: '工作单位',
      rows: [
        { key: 'regionalisation', label: '区划', ...choices('regionalisation'), required: true },
        {
          key: 'unit',
          label: '单位名称',
          kind: 'pick',
          // The page returns nothing here: the choice comes back through the user store, to which
          // unit and unitId are bound.
          pick: () => openPage('/pages/form/rh_ssdwsearch/rh_ssdwsearch'),
          note: '提示：如您的单位还未建会，请选择下面的临时工会',
        },
        { key: 'temporaryUnion', label: '临时工会', kind: 'pick', pick: () => openPage('/pages/form/lsgh/lsgh') },
        { key: 'personalIdentity', label: '身份', ...choices('personalIdentity'), required: true },
        {
          key: 'joinWorkTime',
          label: '参加工作时间',
          kind: 'month',
          range: { from: `${thisYear - 100}-01`, to: `${thisYear}-12` },
          onChange: checkStartOfWork,
          required: true,
        },
      ],
    },
    {
      title: '技能与保障',
      note: '提示：专业技术任职资格与工人技术等级只能选择一个或全部是无',
      rows: [
        {
          key: 'proTech',
          label: '专业技术任职资格',
          ...choices('proTech'),
          onChange: keepOne('proTech', 'tecGradeCode', '工人技术等级'),
          required: true,
        },
        {
          key: 'tecGradeCode',
          label: '工人技术等级',
          ...choices('tecGradeCode'),
          onChange: keepOne('tecGradeCode', 'proTech', '专业技术任职资格'),
          required: true,
        },
        { key: 'isLaborDispatch', label: '劳务派遣', ...choices('isLaborDispatch'), required: true },
        {
          key: 'socialSecurity',
          label: '社会保险缴纳情况',
          kind: 'several',
          ...choices('socialSecurity'),
          lastIsNone: true,
          required: true,
        },
      ],
    },
  ]

  // Gives back the service's own code for a text kept by the form: a code 3 is held as '3' and
  // sent as 3. A text that matches no option is sent as it is.
  const codeOf = (key: keyof typeof values) => choices.codeOf(key, String(values[key]))
  // Checks nothing itself, so the form's checks must have passed: an empty sex, for one, would be
  // sent as 0. A final x in cardNo becomes X. With a temporary union chosen, unitId is 400
  // whatever the store holds.
  const sheet = (): JoinSheet => ({
    memNumber: values.cardNo,
    cardType: 1,
    cardNo: values.cardNo.toUpperCase(),
    personalIdentity: codeOf('personalIdentity'),
    memName: values.memName,
    birthDate: values.birthDate,
    contactPhone: values.contactPhone,
    nation: codeOf('nation'),
    regionalisation: codeOf('regionalisation'),
    sex: Number(values.sex),
    politicsStatus: codeOf('politicsStatus'),
    cardFrontPic: '',
    cardReversePic: '',
    standaedCulture: codeOf('standaedCulture'),
    proTech: codeOf('proTech'),
    socialSecurity: values.socialSecurity.map(value => choices.codeOf('socialSecurity', value)),
    censusType: codeOf('censusType'),
    jobStatus: codeOf('jobStatus'),
    tecGradeCode: codeOf('tecGradeCode'),
    isLaborDispatch: codeOf('isLaborDispatch'),
    joinWorkTime: values.joinWorkTime,
    unitId: values.temporaryUnion ? 400 : values.unitId,
    temLaborunCode: values.temLaborunCode,
  })

  return { form, cards, sheet }
}
