/*
 * Keeps what members do to one another: follow, block, report, and list the people they are in
 * touch with. The routes change the follows and blocks sets on the accounts, and the lists are
 * worked out from those sets and the message history at each request. Following goes through
 * reach, while undoing it, blocking and reporting go through named. Current and legacy routes
 * share these helpers and differ in field names.
 */
import type { ContactGroup } from '../../../src/services/dating'
import { ContactList, Friendship, SearchBy } from '../../../src/services/dating/codes'
import { ok } from '../../service'
import { timeText } from '../../time'
import { centreOf } from '../messages'
import { shownName, type Account, type Club } from './club'
import { insist, pageBy, reach, type Desk } from './operations'
import { candidateOf, faceOf, rowOf } from './views'

const byPinyin = new Intl.Collator('zh').compare
/**
 * Runs parallel to firstCharacters, entry for entry. I, U and V are left out because no pinyin
 * syllable begins with them.
 */
const letters = 'ABCDEFGHJKLMNOPQRSTWXYZ'
/** The first character of each letter in the order of pinyin. */
const firstCharacters = [...'阿八嚓哒妸发旮哈讥咔垃痳拏噢妑七呥仨它穵夕丫帀']

function initialOf(name: string) {
  if (/^[a-z]/i.test(name)) return name[0].toUpperCase()
  // Takes the last letter whose first character does not sort after the name: 苏 falls between 仨
  // and 它, so it gets S. A name that sorts before 阿 gives index -1 and thus '#'.
  return letters[firstCharacters.findLastIndex(first => byPinyin(first, name) <= 0)] ?? '#'
}

/** Whom a member follows, is followed by or has talked to. */
export function contactsOf(club: Club, me: Account) {
  const talks = centreOf(club.town).history.contactsOf(me.person.id, 70)
  // The other person may stand at either end of a talk, so both ids are compared.
  const hasTalked = ({ person }: Account) => talks.some(({ fid, tid }) => [fid, tid].includes(person.id))
  return club
    .othersFor(me)
    .filter(other => me.follows.has(other) || other.follows.has(me) || hasTalked(other))
    .sort((one, other) => byPinyin(shownName(one), shownName(other)))
}

function contactBook(contacts: Account[]): ContactGroup[] {
  // Each initial once, and '#' sorts ahead of the letters. Inside a group the contacts keep the
  // pinyin order that contactsOf gave them.
  const initials = [...new Set(contacts.map(contact => initialOf(shownName(contact))))].sort()
  return initials.map(letter => ({
    letter,
    data: contacts
      .filter(contact => initialOf(shownName(contact)) === letter)
      .map(contact => ({ ...faceOf(contact), title: contact.statement.title })),
  }))
}

export function relations({ club, current, legacy }: Desk) {
  function follow(me: Account, userId?: string) {
    const other = reach(club, me, userId)
    insist(me.friendship !== Friendship.married, '抱歉！您是已婚用户，无法关注他人!')
    // Following twice changes nothing; without this return the other member would be notified
    // again.
    if (me.follows.has(other)) return
    me.follows.add(other)
    club.notify(other, '关注了你', me)
  }

  /** To unfollow, block or report somebody needs nobody's leave. */
  function named(me: Account, userId = '') {
    const other = club.accounts.get(userId)
    insist(other && other !== me, '没有找到这位会员')
    return other
  }

  current('user/attentio', (me, { fllowUserId }) => follow(me, fllowUserId))
  // Deleting from the set yields a boolean; void keeps it out of the answer.
  current('user/cancleAttentio', (me, { fllowUserId }) => void me.follows.delete(named(me, fllowUserId)))
  legacy('/user/fllow', (me, { fllow_userId, action }) => {
    if (action === 'fllow') follow(me, fllow_userId)
    else me.follows.delete(named(me, fllow_userId))
  })

  current('user/queryFllowFunUserInfo', (me, fields) => {
    // Any searchType other than follows gives the fans.
    const people = fields.searchType === String(SearchBy.follows) ? club.followsOf(me) : club.fansOf(me)
    return { records: pageBy(people, fields).map(other => rowOf(club, me, other)) }
  })

  current('user/addBlack', (me, { fllowUserId }, call) => {
    club.block(me, named(me, fllowUserId))
    return ok(call, null, 200, '已加入黑名单')
  })
  current('user/removeBlack', (me, { fllowUserId }) => void me.blocks.delete(named(me, fllowUserId)))
  // Calls reach for its check alone and drops the account it returns.
  current('user/checkBlack', (me, { fllowUserId }) => void reach(club, me, fllowUserId))
  legacy('/user/blackUser', (me, { operType, fllow_userId }) => {
    if (operType === 'add') club.block(me, named(me, fllow_userId))
    else me.blocks.delete(named(me, fllow_userId))
  })

  current('user/userContactList', (me, { contactType }) =>
    contactType === String(ContactList.blocked) ? [...me.blocks].map(faceOf) : contactBook(contactsOf(club, me)),
  )
  current('user/userContactDataList', me => contactsOf(club, me).map(candidateOf))

  current('user/report', (me, { fllowUserId, reason = '' }) => {
    const about = named(me, fllowUserId)
    // Exactly one digit from 0 to 4 passes, so a missing reason, which defaults to '', is refused
    // before anything is recorded.
    insist(/^[0-4]$/.test(reason), '请选择举报类型')
    club.reports.push({ by: me, about, reason, time: timeText() })
    club.town.later(8, () => club.notify(me, '您的举报已受理，感谢您维护真诚的交友环境'))
  })
}
