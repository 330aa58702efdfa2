/*
 * Holds the blank values, the checks and the rows of the form for a job, and builds what is sent
 * from it. `useJobRows` works on the caller's `values` object: pickers and buttons write into it,
 * `cards` is computed from it, and `draft` reads it at the moment of the call. Salary is kept
 * twice, as the code to send and as the text on show, and the two have to change together.
 */
import { computed, h } from 'vue'
import type { Numeric } from '@/common/records'
import type { FormCard, FormRow } from '@/components/form/rows'
import type { Check } from '@/components/form/useForm'
import { negotiable, PostKind, Scope, type JobDraft } from '@/services/local'
import IconTicked from '~icons/ph/check-circle-fill'
import IconUnticked from '~icons/ph/circle'
import IconClear from '~icons/ph/x-circle'
import { askSalary, useEntries } from '../choices'
import { useAreaPicker, useLabelPicker, usePositionPicker } from '../pickers'
import { negotiableText } from '../posts'
import { areaCheck, blankPost, phoneChecks } from './fields'

export const blankJob = () => ({
  ...blankPost(),
  tagInfo: '',
  salary: '' as Numeric,
  salaryText: '',
  positionType: '',
  fids: '',
  degreeRequired: '',
  workYear: '',
})
type Values = ReturnType<typeof blankJob>

/**
 * `tagInfo` has no check here, which matches `card` below, where it is the one row not marked as
 * required.
 */
export const jobChecks: Check<Values>[] = [
  ['degreeRequired', values => values.degreeRequired, '请选择学历要求'],
  ['workYear', values => values.workYear, '请选择工作年限'],
  ['salaryText', values => values.salaryText, '请输入月薪'],
  ['title', values => values.title, '请输入职位名称'],
  ['description', values => values.description, '请输入职位描述'],
  ...phoneChecks,
  ['address', values => values.address, '请输入具体工作地点'],
  areaCheck,
  ['categoryStr', values => values.categoryStr, '请选择职位类别'],
]

export function useJobRows(values: Values) {
  const educations = useEntries('education')
  const years = useEntries('work_year')
  const salaries = useEntries('salary', '元')

  // The text, the mark and what is sent always say the same: a band or "面议", never both.
  const isNegotiable = () => values.salaryText === negotiableText
  // Both fields are set in one go. With a band chosen, a tap empties `salary` and writes "面议"; a
  // second tap empties the text too, so the check for `salaryText` fails until something is chosen
  // again.
  const toggleNegotiable = () => Object.assign(values, { salary: '', salaryText: isNegotiable() ? '' : negotiableText })
  async function chooseSalary() {
    const band = await askSalary(salaries, values.salary)
    // Without a band nothing changes, so an earlier choice or "面议" survives. A band overwrites the
    // text, and that is what unticks the mark.
    if (band) Object.assign(values, { salary: band.sequence, salaryText: band.title })
  }

  const rowButton = { type: 'button', class: 'row-button' }
  // A component rather than a ready-made node: it reads `isNegotiable()` at each render, so icon
  // and `aria-pressed` follow the text.
  const NegotiableMark = () =>
    h('button', { ...rowButton, 'aria-pressed': isNegotiable(), onClick: toggleNegotiable }, [
      h(isNegotiable() ? IconTicked : IconUnticked),
      negotiableText,
    ])
  const ClearPhone = () =>
    h('button', { ...rowButton, 'aria-label': '清空手机号', onClick: () => (values.contactPhone = '') }, h(IconClear))

  const pickWelfare = useLabelPicker('/pages/convenience/publish/welfareList', values)
  const pickPlace = useAreaPicker(values, { name: '工作地点' })
  const pickPositions = usePositionPicker('/pages/convenience/resume/chooseCategory', values)

  // `required` comes after the spread and so wins over one set in a row. A new optional row needs
  // its key excepted here.
  const card = (...rows: FormRow<Values>[]): FormCard<Values> => ({
    rows: rows.map(row => ({ ...row, required: row.key !== 'tagInfo' })),
  })
  // Computed because the rows depend on the values: the button that clears the phone number is
  // there only while there is a number.
  const cards = computed(() => [
    card(
      { key: 'title', label: '我要招聘', placeholder: '请输入职位名称' },
      {
        key: 'salaryText',
        label: '月\u2003\u2003薪',
        kind: 'pick',
        pick: chooseSalary,
        placeholder: '请输入',
        end: NegotiableMark,
      },
      { key: 'tagInfo', label: '福利待遇', kind: 'pick', pick: pickWelfare, placeholder: '选择提供的福利，如包吃包住' },
      { key: 'categoryStr', label: '职位类别', kind: 'pick', pick: pickPositions },
      { key: 'description', label: '职位描述', kind: 'long', max: 400, placeholder: '请输入职位简介' },
    ),
    card(
      { key: 'degreeRequired', label: '学历要求', ...educations.row },
      { key: 'workYear', label: '工作年限', ...years.row },
      { key: 'address', label: '工作地点', kind: 'pick', pick: pickPlace, placeholder: '输入具体工作地点' },
      {
        key: 'contactPhone',
        label: '联系电话',
        kind: 'phone',
        placeholder: '请输入手机号',
        end: values.contactPhone ? ClearPhone : undefined,
      },
    ),
  ])

  // The entries looked up replace the form's own `degreeRequired` and `workYear` with their
  // `sequence`, or with an empty string if none matches. They must stay after `typed`, or the raw
  // values would win. For "面议" the draft has an empty `salary` and `pricingMethod` set to
  // `negotiable`; for a band it has no `pricingMethod`.
  function draft(): JobDraft {
    // Taken out by name just to keep them from `typed`, and so from what is sent.
    const { salaryText: _text, fids: _firstIds, ...typed } = values
    return {
      ...typed,
      ...(isNegotiable() && { pricingMethod: negotiable }),
      degreeRequired: educations.entryOf(values.degreeRequired)?.sequence ?? '',
      workYear: years.entryOf(values.workYear)?.sequence ?? '',
      categoryType: Scope.work,
      serviceType: PostKind.job,
    }
  }

  return { cards, draft }
}
