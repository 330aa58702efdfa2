import { computed, watch } from 'vue'
import { dataOf, orNothing } from '@/common/http'
import { $test, bareNumber } from '@/common/validators'
import { homeRegion, regions } from '@/components/form/regions'
import { pathOf, textOf, type FormRow } from '@/components/form/rows'
import { useForm, useLeaveGuard, type Check } from '@/components/form/useForm'
import { queryByUnitName, type SetupSheet, type UnionSetupApplication } from '@/services/union'
import { isFixedLine } from './rules'
import { endingFor, regionCodesOf, regionNamesOf } from './setup'
import { useDictionary } from './useDictionary'

/** Each is also what is said when its field is left empty. */
const placeholders = {
  unitType: '请选择单位类型',
  region: '请选择行政区划',
  unitName: '请输入单位名称',
  parentDept: '请输入上级主管部门',
  street: '请输入街道',
  staffNumber: '请输入职工人数',
  linkman: '请输入单位联系人',
  phone: '请输入手机号/固话:区号＋电话号',
  planLaborunName: '根据单位名称及职工人数自动回显',
}
type Field = keyof typeof placeholders
type Values = Record<Field, string>

const filled = (key: Field): Check<Values> => [key, values => values[key].trim(), placeholders[key]]
const isPhone = (text: string) => $test.mobile(text) || isFixedLine(text)
/** A mobile number is sent as it counts, all else as it was typed. */
function contactOf(text: string) {
  const number = bareNumber.phone(text)
  return $test.mobile(number) ? number : text
}
const homeCodes = pathOf(regions, homeRegion, 'text').map(({ value }) => value)

function valuesOf(saved: Partial<UnionSetupApplication>) {
  const given = { ...saved, region: regionCodesOf(saved) }
  return Object.fromEntries(Object.keys(placeholders).map(key => [key, String(given[key as Field] ?? '')])) as Values
}

/** The form of the set-up wizard: its rows, what must be filled in, and what is sent. */
export function useSetupSheet(saved: Partial<UnionSetupApplication>, nameFollowsUnit: boolean) {
  const choices = useDictionary('unitType')
  const typeNameOf = (value: string) => choices('unitType').options.find(type => type.value === value)?.text ?? ''

  const form = useForm<Values>(
    valuesOf(saved),
    [
      ['unitType', ({ unitType }) => typeNameOf(unitType), placeholders.unitType],
      ...(['region', 'unitName', 'parentDept', 'street', 'staffNumber', 'linkman', 'phone'] as const).map(filled),
      ['phone', ({ phone }) => isPhone(contactOf(phone).trim()), '联系方式有误，请重新输入！', { ms: 2000 }],
      filled('planLaborunName'),
    ],
    { ms: 4000, records: '/pages/union/apply/listApplyUnion' },
  )
  const { values } = form
  // Before anything watches the fields: what a reload brings back changes no other.
  useLeaveGuard(form)

  // Only what is changed here renames the union: a saved application keeps the name that it was given by hand.
  watch(
    () => values.staffNumber,
    staff => (values.planLaborunName = staff && values.unitName),
  )
  watch(
    () => values.unitName,
    name => nameFollowsUnit && (values.planLaborunName = name),
  )

  async function lookUpUnit() {
    const before = { ...values }
    const unit = (await orNothing(dataOf(queryByUnitName(before.unitName))))?.tbCloudEnterprises
    if (!unit || values.unitName !== before.unitName) return
    // What the user has put in while the answer was on its way stands.
    if (values.unitType === before.unitType) values.unitType = String(unit.unitType ?? '')
    if (values.phone === before.phone && unit.unitPhone) values.phone = unit.unitPhone
  }

  const regionTextOf = (codes: string) =>
    codes === regionCodesOf(saved) ? regionNamesOf(saved).join('-') : textOf({ options: regions }, codes)

  const ending = computed(() => (values.staffNumber ? endingFor(values.staffNumber) : undefined))
  const ownRows = (): FormRow<Values>[] => [
    { key: 'unitName', label: '单位名称', onChange: lookUpUnit },
    { key: 'parentDept', label: '上级主管部门' },
    { key: 'unitType', label: '单位类型', ...choices('unitType'), text: typeNameOf },
    {
      key: 'region',
      label: '行政区划',
      kind: 'levels',
      options: regions,
      start: homeCodes.join('-'),
      text: regionTextOf,
    },
    { key: 'street', label: '街\u2003\u2003道' },
    { key: 'staffNumber', label: '职工人数', kind: 'number' },
    { key: 'linkman', label: '单位联系人' },
    { key: 'phone', label: '联系方式' },
    { key: 'planLaborunName', label: '拟组建工会名称', end: ending.value },
  ]
  const rows = computed(() =>
    ownRows().map(row => Object.assign(row, { placeholder: placeholders[row.key], required: true })),
  )

  function sheet(): SetupSheet {
    const { region, unitType, ...typed } = values
    const [provinceCode = '', cityCode = '', districtCode = ''] = region.split('-')
    return {
      id: saved.id,
      ...typed,
      phone: contactOf(typed.phone),
      unitType: choices.codeOf('unitType', unitType),
      provinceCode,
      cityCode,
      districtCode,
    }
  }

  return { form, rows, sheet }
}
