/*
 * Takes applications to join a union, has them decided after a delay, and answers the look-ups
 * that the form needs. The path is signature upload, appMembershipNew, delayed review, queryApply.
 * The application itself lives in town.members, while two maps here keep what belongs to it: the
 * uploaded signature by person and the data sheet by application. Choices are stored as dictionary
 * values and become words only when an application is read.
 */
import { MemberStatus } from '../../../src/services/membership/codes'
import type {
  JoinApplication,
  MemberDictionaryItem,
  TemporaryUnionItem,
  UnionListItem,
  UnionUnitItem,
  UnitListItem,
} from '../../../src/services/union'
import { dictionary, wordOf } from '../../dictionaries'
import { isIdNumber } from '../../idNumbers'
import type { Application } from '../../members'
import { caller, ok, refuse, service } from '../../service'
import type { Person, Town } from '../../town'
import { temporaryUnions, unions } from '../../unions'
import { reviewTime } from './office'

/** What the data sheet must tell, and how the office calls it. The name of a field is that of its dictionary, too. */
const required = {
  personalIdentity: '身份',
  regionalisation: '区划',
  politicsStatus: '政治面貌',
  standaedCulture: '学历',
  proTech: '专业技术任职资格',
  censusType: '户籍类型',
  tecGradeCode: '工人技术等级',
  isLaborDispatch: '劳务派遣',
}
/** What the sample people wrote in theirs. */
const sampleSheet: Record<string, string> = {
  nation: '1',
  personalIdentity: '1',
  regionalisation: '1',
  politicsStatus: '5',
  standaedCulture: '3',
  proTech: '1',
  censusType: '1',
  jobStatus: '1',
  tecGradeCode: '3',
  isLaborDispatch: '2',
  joinWorkTime: '2016-07',
  socialSecurity: '["1","2","3","4"]',
}
/** Learns how a refusal looks: the first application of this person is refused, all others are accepted. */
const refusedAtFirst = '13800002003'

/**
 * Reads a list that was sent as text: '["1","2"]' gives the values 1 and 2 as strings. Empty text,
 * or text of another shape, gives an empty list.
 */
const listOf = (text = '') => (/^\[("\d+",?)*\]$/.test(text) ? (JSON.parse(text) as string[]) : [])

export function joining(town: Town) {
  const { members } = town
  const api = service()
  // Kept by person, because the signature is uploaded before there is an application to attach it
  // to.
  const signatures = new Map<Person, string>()
  // Keyed by the application object itself, so several applications of one person keep separate
  // sheets.
  const sheets = new Map<Application, Record<string, string>>()

  /** Where an applicant belongs: to the union of the work unit, or to a temporary one. */
  function placeOf({ unitId, temLaborunCode, regionalisation }: Record<string, string>) {
    // For this value the applicant names the temporary union by its code. An unknown code finds no
    // name, and the falsy result makes the caller refuse.
    if (unitId === '400') {
      const name = temporaryUnions.find(({ code }) => code === temLaborunCode)?.name
      return name && { laborunName: name, unitName: '未建会单位' }
    }
    // District values count from 1 and the array from 0, so '2' reads index 1. The district must
    // already have been checked against the dictionary, as a value beyond the array would throw
    // here.
    if (!unitId) return { laborunName: temporaryUnions[Number(regionalisation) - 1].name, unitName: '未建会单位' }
    for (const { name, units } of unions) {
      const unit = units.find(({ id }) => id === unitId)
      if (unit) return { laborunName: name, unitName: unit.name }
    }
    return undefined
  }

  function review(application: Application) {
    // find gives the earliest entry in members.applications, so this holds only for the person's
    // first application. For the number in refusedAtFirst, a second try is therefore accepted.
    const isFirst = members.applications.find(({ person }) => person === application.person) === application
    if (isFirst && application.person.phone === refusedAtFirst)
      members.refuse(application, '单位的职工名册中没有您的名字，请核对单位名称后重新申请')
    else members.accept(application)
  }

  api.post('/a10BaseInfo/appMembershipNew', call => {
    const person = caller(call)
    const sheet = call.get('fields')
    const { cardNo = '', memName = '' } = sheet
    // Membership and a pending review are ruled out before the form is looked at, so a person has
    // at most one undecided application from here.
    if (members.membershipOf(person)) return refuse(call, '您已是会员，无需重复申请')
    if (members.statusOf(person).status === MemberStatus.inReview)
      return refuse(call, '您的入会申请正在审核中，请耐心等待')
    if (!memName.trim()) return refuse(call, '姓名不能为空')
    if (!isIdNumber(cardNo)) return refuse(call, '身份证号码有误，请检查后重新输入')
    // The number may belong to a known person or to an application without an outcome. A decided
    // application no longer blocks it, and a match with the caller is allowed, so somebody refused
    // can apply again with the same number.
    const holder =
      town.byIdCard(cardNo) ??
      members.applications.find(application => application.cardNo === cardNo && !application.outcome)?.person
    if (holder && holder !== person) return refuse(call, '该身份证已被其他用户使用')
    // The caller is no member at this point, so a running membership with this number is one the
    // caller's account isn't tied to. Ended ones don't count.
    if (members.records.some(({ idCard, ended }) => idCard === cardNo && !ended))
      return refuse(call, '该身份证号已是会员，请通过实名认证绑定')
    // A value that the dictionary doesn't know counts as missing, just like an empty one. The
    // first gap in the order of required is the one reported, by its label.
    const missing = Object.entries(required).find(([field]) => !wordOf(field, sheet[field]))
    if (missing) return refuse(call, `${missing[1]}不能为空`)
    // Has to follow the check of the required fields, since placeOf uses the district as an index.
    const place = placeOf(sheet)
    if (!place) return refuse(call, '没有找到所选的单位，请重新选择')
    const application = members.apply(person, { cardNo, memName: memName.trim(), ...place })
    // The signature is copied as it stands now, so a later upload doesn't alter a sheet already
    // handed in.
    sheets.set(application, { ...sheet, signature: signatures.get(person) ?? '' })
    town.later(reviewTime, () => review(application))
    return ok(call)
  })

  api.post('/a10ApplyInfo/queryApply', call => {
    const person = caller(call)
    const application = members.applications.find(({ id }) => id === call.get('fields').id)
    // An unknown id gives undefined, which is no person either, so it gets the same refusal as
    // another person's application.
    if (application?.person !== person) return refuse(call, '没有找到这份申请')
    const { cardNo, memName, laborunName, unitName, applyTime } = application
    // Applications that didn't come through appMembershipNew have no sheet here and are shown with
    // the sample one.
    const sheet = sheets.get(application) ?? { ...sampleSheet, contactPhone: person.phone, signature: '' }
    const word = (name: string) => wordOf(name, sheet[name])
    // Sex and birth date are read from the ID number. The 17th digit decides the sex: odd gives 1,
    // and even gives 0, which becomes 2. Characters 7 to 14 are the date, so 19870203 turns into
    // 1987-02-03.
    const answer: JoinApplication = {
      memName,
      sex: Number(cardNo[16]) % 2 || 2,
      nationText: word('nation'),
      cardNo,
      birthDate: cardNo.replace(/^.{6}(....)(..)(..).*/, '$1-$2-$3'),
      standaedCultureText: word('standaedCulture'),
      politicsStatusText: word('politicsStatus'),
      censusTypeText: word('censusType'),
      jobStatusText: word('jobStatus'),
      contactPhone: sheet.contactPhone,
      regionalisationText: word('regionalisation'),
      unitName,
      laborunName,
      personalIdentityText: word('personalIdentity'),
      joinWorkTime: sheet.joinWorkTime,
      proTechText: word('proTech'),
      tecGradeName: word('tecGradeCode'),
      isLaborDispatchText: word('isLaborDispatch'),
      socialSecurity: listOf(sheet.socialSecurity)
        .map(value => wordOf('socialSecurity', value))
        .join('、'),
      submitTime: applyTime,
      applyPdfPath: sheet.signature || null,
    }
    return ok(call, answer)
  })

  api.post('/file/uploadSign4App', call => {
    const person = caller(call)
    const address = town.keepUpload(call.get('files').file)
    if (!address) return refuse(call, '请上传图片')
    // A new signature replaces the person's earlier one.
    signatures.set(person, address)
    return ok(call, { newFileName: address })
  })
  api.post('/file/upload', call => {
    // Called for its check alone; the person isn't needed, as nothing is stored under them.
    caller(call)
    const address = town.keepUpload(call.get('files').file)
    return address ? ok(call, { newFileName: address }) : refuse(call, '请上传图片')
  })
  api.on('POST', ['/realnameRecord/checkSign', '/realnameRecord/checkSignApp'], call => {
    const address = signatures.get(caller(call))
    return address ? ok(call, address) : refuse(call, '您还没有签名')
  })

  api.post('/systemDictionary/query', call => {
    // Several dictionaries can be asked for at once: 'nation,jobStatus' gives two objects, each
    // with the asked name as its single key.
    const names = (call.get('fields').sn ?? '').split(',')
    return ok(
      call,
      names.map(name => ({ [name]: dictionary(name) satisfies MemberDictionaryItem[] })),
    )
  })

  api.on(['GET', 'POST'], '/union/getLaborunList', call => {
    // Without a name the empty string is searched, which every name includes, so the whole list
    // comes back.
    const { laborunName = '' } = call.get('fields')
    const found: UnionListItem[] = unions
      .filter(({ name }) => name.includes(laborunName))
      .map(({ name, code }) => ({ laborun_name: name, laborun_code: code }))
    return ok(call, found)
  })
  api.post('/union/queryTemLaborun', call => {
    const all: TemporaryUnionItem[] = temporaryUnions.map(({ name, code }) => ({
      laborunName: name,
      laborunCode: code,
    }))
    return ok(call, all)
  })
  api.post('/union/query', call => {
    // An unknown code isn't refused but gives an empty unitList.
    const found = unions.find(({ code }) => code === call.get('fields').laborunCode)
    const unitList: UnionUnitItem[] = (found?.units ?? []).map(({ name }) => ({ unitName: name }))
    return ok(call, { unitList })
  })
  api.post('/enterprisesUnit/getUnitList', call => {
    const { unitName = '', labCode } = call.get('fields')
    // Without labCode the units of all unions are searched; with it, only those of the union whose
    // code is equal.
    const found: UnitListItem[] = unions
      .filter(({ code }) => labCode === undefined || code === labCode)
      .flatMap(({ units }) =>
        units.filter(({ name }) => name.includes(unitName)).map(({ name, id }) => ({ name, value: id })),
      )
    return ok(call, found)
  })

  return api
}
