/*
 * Holds the state of a chronic-illness claim and sends it. The loaded record fills one form, while
 * each bill is a form of its own in a list beside it; leaving is guarded by the changes in all of
 * them. Sending runs in a fixed order: the bills are checked and rounded, missing pictures
 * uploaded, the claim built from the ids and submitted. After that the record is asked for again
 * and the bills start from a single empty one.
 */
import { computed, shallowReactive, shallowRef } from 'vue'
import { times_nyr } from '@/common/dates'
import { dataOf, orNothing } from '@/common/http'
import { $fd } from '@/common/oneTap'
import { $test } from '@/common/validators'
import type { Picture } from '@/components/form/pictures'
import { changedKeys, useForm } from '@/components/form/useForm'
import { ask, during, openPage, tellUser, usePage } from '@/kit'
import {
  ClaimPicture,
  queryChronicRecord,
  submitChronicClaim,
  type ChronicClaim,
  type ChronicRecord,
  type StoredFile,
} from '@/services/medical'
import { storedUser } from '@/services/whoIsHere'
import { showToast } from '@/session/access'
import { areComplete, newBill, type BillForm } from './bills'
import { guardClaim, idsOf, isBankCard, proofChecks, sendUnsent, withoutBlanks } from './claims'

/**
 * Stored pictures bring their id along, so `sendUnsent` passes over them and `idsOf` can use them
 * as they are. Null gives an empty list.
 */
const picturesOf = (files: StoredFile[] | null) =>
  (files ?? []).map(({ id, fileAddr }): Picture => ({ id, url: fileAddr }))

/**
 * The account holder starts as the member in person, hence 本人 and the same name without blanks.
 * `hasCard` is only the wording of `ishy`; the claim sends the code from the record.
 */
function valuesOf({ tChronic, GZD, TXY, idCardList, bankCardImg }: ChronicRecord) {
  const { sex, age, zgsfzh, ishy, dwmc, phone, yhkh } = tChronic
  const zgxm = withoutBlanks(tChronic.zgxm)
  return {
    zgxm,
    sex,
    age,
    zgsfzh,
    dwmc,
    hasCard: String(ishy) === '1' ? '是' : '否',
    phone: phone ?? '',
    yhkh: yhkh ?? '',
    ckrgx: '本人',
    ckr: zgxm,
    gzd: picturesOf(GZD),
    spb: picturesOf(TXY),
    idCard: picturesOf(idCardList),
    bankCardImg: picturesOf(bankCardImg),
  }
}
export type ChronicValues = ReturnType<typeof valuesOf>

/** The chronic-illness claim of one period: what the service knows of it, and the bills that are being added. */
export function useChronicClaim(loaded: ChronicRecord, bcqc: string | null) {
  const page = usePage()
  const record = shallowRef(loaded)
  const period = { from: times_nyr(loaded.bcStartTime) || '2019-10-1', to: times_nyr(loaded.bcEndTime) || '2022-10-1' }
  // `openReviews` is wrapped in a function because it is declared further down and can't be read
  // yet at this point.
  const form = useForm<ChronicValues>(
    valuesOf(loaded),
    [
      ['phone', ({ phone }) => $test.mobile(phone), '请输入正确联系电话（手机号）！'],
      ['yhkh', ({ yhkh }) => isBankCard(yhkh), '请输入正确的银行卡号！'],
      ...proofChecks,
    ],
    { records: () => openReviews() },
  )
  const { values } = form
  // Shallow, so that adding and removing bills is noticed while the forms in the list stay the
  // very objects that `removeBill` looks for.
  const bills = shallowReactive([newBill(loaded.hospital)])
  const billValues = computed(() => bills.map(bill => bill.values))
  guardClaim(form, () => [form, ...bills].some(part => changedKeys(part).length))

  // A further bill begins with the hospital of the last one, as it stands at that moment.
  const addBill = () => bills.push(newBill(billValues.value.at(-1)?.hospital))

  // The count is taken after the question, when the list is as it will be cut. One bill has to
  // stay.
  async function removeBill(bill: BillForm) {
    if (!(await ask({ title: '提示', text: '您确定要删除本条就医明细吗?' }))) return
    if (bills.length === 1) return showToast('就医明细仅剩下一条,本条无法删除!')
    bills.splice(bills.indexOf(bill), 1)
    showToast('删除成功!')
  }

  const openReviews = () => openPage('/pages/dabing/mxb_spjl/mxb_spjl', { id: record.value.tChronic.id })

  // To be called only after `sendUnsent`: `idsOf` takes for granted that every picture has its id.
  // The pictures of a bill travel as `fileId` within that bill, those of the claim together in
  // `fileIds`. A final x in the ID number is sent as X.
  function claimOf(): ChronicClaim {
    const { id, ishy, laborunCode } = record.value.tChronic
    const { zgxm, sex, age, dwmc, zgsfzh, phone, yhkh, ckr, ckrgx, gzd, spb, idCard, bankCardImg } = values
    return {
      id,
      zgxm,
      sex,
      age,
      ishy,
      dwmc,
      phone,
      yhkh,
      ckr,
      ckrgx,
      bcqc,
      zgsfzh: zgsfzh?.toUpperCase(),
      fileIds: idsOf(gzd, spb, idCard, bankCardImg),
      tCompensateBill: billValues.value.map(({ pictures, ...bill }) => ({
        ...bill,
        fileId: idsOf(pictures),
        isdt: false,
      })),
      unit_code: laborunCode,
    }
  }

  // Each list goes with its own kind of picture. The claim is built after the wait because the
  // uploads write their ids into these same pictures; ids already written spare those pictures a
  // second upload at the next try.
  async function deliver() {
    const billPictures = billValues.value.map(({ pictures }): [ClaimPicture, Picture[]] => [
      ClaimPicture.bill,
      pictures,
    ])
    await sendUnsent(
      [ClaimPicture.illnessNotice, values.gzd],
      [ClaimPicture.drugApproval, values.spb],
      [ClaimPicture.idCard, values.idCard],
      [ClaimPicture.bankCard, values.bankCardImg],
      ...billPictures,
    )
    await during('加载中', dataOf(submitChronicClaim(claimOf())))
  }

  /** The sent bills go whether or not the service answers again: they must not be claimed twice. */
  async function startAnew() {
    const again = dataOf(queryChronicRecord(storedUser()?.idCard || values.zgsfzh, bcqc))
    const fresh = await during(undefined, orNothing(again))
    // Old bills out and new one in at a single step, so the list is never empty. Without an answer
    // the new bill has no hospital.
    bills.splice(0, Infinity, newBill(fresh?.hospital))
    if (fresh?.tChronic) Object.assign(values, valuesOf(fresh))
    // What has been sent is no change any more.
    form.fill({ ...values })
    if (!fresh?.tChronic) return
    // A reply that leaves out `countReport` keeps the count known before.
    record.value = { ...fresh, countReport: fresh.countReport ?? record.value.countReport }
    await openReviews()
  }

  async function send() {
    if (!(await areComplete(bills))) return
    // It may still be on its way from a page that was left.
    if ($fd.keyList.tijiao) return showToast('您的申请正在提交，请等待结果')
    await $fd.hold('tijiao', deliver)
    await tellUser('恭喜您，提交成功!')
    // The page may have been left while the claim was on its way; then nothing is fetched or
    // opened.
    if (page.isOpen()) await startAnew()
  }

  return { record, period, form, bills, billValues, addBill, removeBill, openReviews, send }
}
