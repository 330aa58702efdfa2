/*
 * Decides which dialog a won thing calls for, and sends the address its winner types in. Opening
 * puts a record and its dialog into one shared ref, which the form's submission reads and closing
 * empties. So a record has to be open before anything is sent.
 */
import { markRaw, shallowRef } from 'vue'
import { accepted } from '@/common/http'
import { $test } from '@/common/validators'
import { useForm, useLeaveGuard } from '@/components/form/useForm'
import { AddressState, PickKind, PrizeKind, updatePickAddress } from '@/services/lottery'
import type { DrawResult, WinningRecord } from '@/services/lottery'
import { showToast } from '@/session/access'

type InHand = Pick<WinningRecord, 'id' | 'invitePickAddress' | 'pickCode'> & Partial<WinningRecord>

export const hasAction = ({ prizeType }: WinningRecord) => Number(prizeType) === PrizeKind.thing

export function displayOptName(record: WinningRecord) {
  if (!hasAction(record)) return '---'
  if (Number(record.isFill) === AddressState.given) return '已填写'
  return Number(record.pickType) === PickKind.pickUp ? '自提地址' : '填写地址'
}

const noAddress = () => ({ pickAddress: '', addresseePhone: '', addressee: '' })

/**
 * How a thing reaches its winner: the place to pick it up, the form for its address, or the address given. A game's page
 * names its own activity; elsewhere each record names one.
 */
export function useHandover({ activityId, onSaved }: { activityId?: string; onSaved?: () => unknown } = {}) {
  const shown = shallowRef<{ dialog: 'pickUp' | 'form' | 'address'; record: InHand }>()
  const form = useForm(noAddress(), [
    ['pickAddress', ({ pickAddress }) => pickAddress.trim(), '收货地址不能为空'],
    ['addresseePhone', ({ addresseePhone }) => addresseePhone.trim(), '联系电话不能为空'],
    ['addresseePhone', ({ addresseePhone }) => $test.mobile(addresseePhone), '联系电话不对'],
    ['addressee', ({ addressee }) => addressee.trim(), '收货人不能为空'],
  ])
  useLeaveGuard(form)

  function open(record: InHand) {
    // A state that is absent becomes NaN, which doesn't equal `missing`, so such a record opens as
    // an address already given.
    const wanted = Number(record.pickType) === PickKind.pickUp ? 'pickUp' : 'form'
    shown.value = { dialog: Number(record.isFill) === AddressState.missing ? wanted : 'address', record }
  }
  const close = () => (shown.value = undefined)

  async function save() {
    // Taken before the request, so that closing the dialog meanwhile doesn't lose the record the
    // answer belongs to.
    const { record } = shown.value!
    const address = { ...form.values }
    const texts = { refusal: ({ msg }: { msg: string }) => msg || '暂无信息反馈!', ms: 4000 }
    await accepted(updatePickAddress(record.id, activityId ?? record.activityId!, address), texts)
    showToast('添加成功')
    // The ref is shallow, so this changes the very object that was passed in, and its holder has
    // the address without fetching again.
    Object.assign(record, address, { isFill: AddressState.given })
    Object.assign(form.values, noAddress())
    close()
    onSaved?.()
  }

  return markRaw({
    shown,
    form,
    close,
    send: () => form.submit(save, undefined, String(shown.value!.record.id)),
    openForRecord: (record: WinningRecord) => hasAction(record) && open(record),
    // A draw's result becomes a record marked as lacking its address, which leads to the pick-up
    // place or the form. It carries no activity, so saving relies on the `activityId` given to
    // useHandover.
    openForResult: ({ recordId, pickType, pickAddress, pickCode }: DrawResult) =>
      open({ id: recordId, pickType, isFill: AddressState.missing, invitePickAddress: pickAddress, pickCode }),
  })
}
export type Handover = ReturnType<typeof useHandover>
