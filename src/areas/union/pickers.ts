/*
 * Describes, for each picker page, how its rows are loaded, which field labels them and where the
 * chosen row goes. Choices end up in the user store, from which forms and later pickers read them.
 * Entries spread a shared base first, so what they state after it wins. Two unit pickers depend on
 * a union chosen earlier.
 */
import type { Picker } from '@/components/form/PickerPage.vue'
import {
  findUnions,
  findUnits,
  findUnitsToJoin,
  queryTemporaryUnions,
  queryUnion,
  queryUnitsOf,
  type TemporaryUnionItem,
  type UnionListItem,
  type UnionUnitItem,
  type UnitListItem,
} from '@/services/union'
import { useUser } from '@/store/user'

const searchesUnions = {
  label: 'laborun_name',
  search: 'confirm',
  // Wrapped so that only the text is passed on: findUnions takes a second argument, the request
  // method, as frsqssgh shows.
  load: text => findUnions(text),
} satisfies Picker<UnionListItem>
const searchesUnits = { label: 'name', search: 'confirm', load: findUnits } satisfies Picker<UnitListItem>

/** What the union's forms let their user choose on a page of its own, by the page's name. The forms read the choice from the store. */
export const pickers = {
  rh_ssdwsearch: {
    ...searchesUnits,
    load: findUnitsToJoin,
    search: 'typing',
    autofocus: true,
    emptyText: '请先输入关键字再去搜索',
    choose: unit => useUser().chooseJoinUnit(unit),
  } satisfies Picker<UnitListItem>,
  lsgh: {
    label: 'laborunName',
    load: queryTemporaryUnions,
    choose: union => useUser().chooseTemporaryUnion(union),
  } satisfies Picker<TemporaryUnionItem>,

  xssgh: {
    ...searchesUnions,
    search: 'typing',
    autofocus: true,
    choose: union => useUser().chooseTargetUnion(union),
  } satisfies Picker<UnionListItem>,
  xssdw: {
    label: 'name',
    // The union's id is read when the page loads its rows, so the target union has to be chosen
    // before.
    load: () => queryUnitsOf(useUser().xssghid),
    noRowsToast: '该工会没有下级单位',
    noRowsText: '该工会没有下级单位',
    choose: unit => useUser().chooseTargetUnit(unit),
  } satisfies Picker<UnitListItem>,
  yssgh: { ...searchesUnions, choose: union => (useUser().yssgh = union.laborun_name) } satisfies Picker<UnionListItem>,
  yssdw: { ...searchesUnits, choose: unit => (useUser().yssdw = unit.name) } satisfies Picker<UnitListItem>,

  frsqssgh: {
    ...searchesUnions,
    load: text => findUnions(text, 'POST'),
    choose: union => (useUser().frssgh = union.laborun_name),
  } satisfies Picker<UnionListItem>,
  sjgonghui: {
    ...searchesUnions,
    choose: union => (useUser().sjgonghui = union.laborun_name),
  } satisfies Picker<UnionListItem>,
  jhssdw: { ...searchesUnits, choose: unit => (useUser().jhssdw = unit.name) } satisfies Picker<UnitListItem>,

  suoshugonghui: {
    ...searchesUnions,
    autofocus: true,
    // The units offered next belong to the chosen union, so a unit picked under the former one is
    // emptied.
    choose: union => {
      useUser().chooseUnion(union)
      useUser().suoshudanwei = ''
    },
  } satisfies Picker<UnionListItem>,
  suoshudanwei: {
    label: 'unitName',
    load: async () => {
      // The units come inside the union's own record. The rest of the answer is kept and only data
      // is replaced, by undefined if there is no record.
      const answer = await queryUnion(useUser().suoshugonghuilaborun_code)
      return { ...answer, data: answer.data?.unitList }
    },
    choose: unit => (useUser().suoshudanwei = unit.unitName),
  } satisfies Picker<UnionUnitItem>,
}
