/*
 * Assembles the benefits API for one town. A single ledger is filled with samples and handed to
 * the four parts, so what one part changes, such as a claimed coupon, the others see.
 */
import { service } from '../../service'
import type { Town } from '../../town'
import { activities } from './activities'
import { cardbag } from './cardbag'
import { Ledger } from './ledger'
import { merchant } from './merchant'
import { news } from './news'
import { addSamples, givePrize } from './samples'

/** Stands in for the bank's own page. */
const walletPage = `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>下载钱包应用</title><h1>下载钱包应用</h1><p>这张优惠券在银行的钱包应用里使用。请到手机的应用商店安装，再用领券的手机号登录。</p></html>`

export function benefits(town: Town) {
  const ledger = new Ledger(town)
  addSamples(town, ledger)
  // Prizes land in this same ledger, so a coupon that was won can be found like a claimed one.
  town.givePrizeCoupon = (person, name) => givePrize(ledger, person, name)

  const api = service()
  for (const part of [news, activities, cardbag, merchant]) api.route('/api/inclusive', part(ledger))
  api.get('/app/wallet.html', call => call.html(walletPage))
  return api
}
