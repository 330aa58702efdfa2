/*
 * Runs a letter box held in one array, which the sample letters fill first. A new letter goes on
 * top in review; a delayed review either refuses it as too short or lets it wait for a reply,
 * which a second delayed task writes. These tasks change the letter object inside the box, so
 * readers see each step. Published letters can be read by others, but only through readBy, which
 * takes out the writer.
 */
import type { LetterRecord } from '../../../src/services/union'
import { LetterAccess, LetterStatus } from '../../../src/services/union/codes'
import { wordOf } from '../../dictionaries'
import { answerPage, caller, ok, refusal, refuse, service, type Call } from '../../service'
import { timeText } from '../../time'
import type { Person, Town } from '../../town'
import { callingMember, filledFields, reviewTime } from './office'
import { sampleLetters } from './samples'

const { inReview, refused, awaitingReply, replied } = LetterStatus
const { published, unpublished } = LetterAccess
const shortestLetter = 10
const tooShort = '来信内容过于简略，请写明具体情况和您的诉求后重新提交。'

interface Filed {
  writer: Person
  letter: LetterRecord
}

/**
 * Compares statuses by number, so replied must not be lower than awaitingReply, and a status that
 * hides a letter must be lower.
 */
const isPublic = ({ isOpen, status }: LetterRecord) => isOpen === published && Number(status) >= awaitingReply
/** Others read a published letter without learning who wrote it. */
const readBy = (reader: Person, { writer, letter }: Filed): LetterRecord => ({
  ...letter,
  letterTypeText: wordOf('letterBoxType', String(letter.letterType)),
  ...(writer !== reader && { userName: null, phone: '' }),
})

/** The chairman's letter box. */
export function letters(town: Town) {
  const api = service()
  /** Newest first. */
  const box = sampleLetters.map(([phone, days, letterType, title, content, replyContent], index): Filed => {
    // The phone of each sample must belong to somebody in the town, because realName is read from
    // the result right away.
    const writer = town.byPhone(phone)!
    const letter: LetterRecord = {
      id: String(8201 + index),
      userName: writer.realName,
      phone,
      title,
      content,
      letterType,
      letterTypeText: '',
      createTime: timeText(days),
      isOpen: published,
      status: awaitingReply,
    }
    const replyCreateTime = timeText(days + 1)
    if (replyContent) Object.assign(letter, { status: replied, replyContent, replyCreateTime })
    // Runs after the reply is set, so a sample that is too short ends as refused even if it came
    // with a reply.
    if (content.length < shortestLetter) Object.assign(letter, { status: refused, reason: tooShort, replyCreateTime })
    return { writer, letter }
  })

  function review(letter: LetterRecord) {
    // Short letters are let in by receive, which only checks for blank and overlong text, and are
    // turned down here. Spaces at the ends don't count.
    if (letter.content.trim().length < shortestLetter)
      return Object.assign(letter, { status: refused, reason: tooShort, replyCreateTime: timeText() })
    letter.status = awaitingReply
    const replyContent = `您好！关于“${letter.title}”的来信已收悉，我们已转交有关部门办理，工作人员将在五个工作日内与您联系。感谢您对工会工作的支持。`
    // The second half of the wait: 10 seconds to the review and 10 more to the reply make up the
    // reviewTime of 20.
    town.later(reviewTime / 2, () =>
      Object.assign(letter, { status: replied, replyContent, replyCreateTime: timeText() }),
    )
  }

  /** Puts the letter of this call on top of the box, in place of the refused one that it mends. */
  function receive(call: Call, earlier?: Filed) {
    // This and the checks below throw before the box is touched, so a failed correction leaves the
    // refused letter where it was.
    const { person: writer, member } = callingMember(call)
    const text = filledFields(call, { title: ['信件标题', 50], content: ['内容', 200] })
    const { letterType } = call.get('fields')
    if (!wordOf('letterBoxType', letterType)) throw refusal(call, '请选择信件类型')
    // A corrected letter keeps its id and its isOpen setting, so links by id go on working; a new
    // one starts unpublished.
    const letter: LetterRecord = {
      id: earlier?.letter.id ?? town.newId(),
      userName: member.memName,
      phone: writer.phone,
      ...text,
      letterType,
      letterTypeText: '',
      createTime: timeText(),
      isOpen: earlier?.letter.isOpen ?? unpublished,
      status: inReview,
    }
    if (earlier) box.splice(box.indexOf(earlier), 1)
    // The box and the delayed review must share this object, or the new status would never be seen
    // in the box.
    box.unshift({ writer, letter })
    town.later(reviewTime / 2, () => review(letter))
    return ok(call)
  }

  const named = (call: Call) => box.find(({ letter }) => letter.id === call.get('fields').id)

  api.post('/addLetter', call => receive(call))
  api.post('/updateLetterBox', call => {
    const earlier = named(call)
    // An unknown id has no writer, so it is answered like a letter of somebody else.
    if (earlier?.writer !== caller(call)) return refuse(call, '没有找到这封信')
    return earlier.letter.status === refused ? receive(call, earlier) : refuse(call, '只有被拒绝的信件可以修改')
  })

  api.post('/queryLetterBox', call => {
    const reader = caller(call)
    const { isMy, status } = call.get('fields')
    // With isMy the reader gets their own letters in any status; without it, the public ones of
    // everybody. A missing status leaves the list unfiltered.
    const found = box
      .filter(({ writer, letter }) => (isMy ? writer === reader : isPublic(letter)))
      .filter(({ letter }) => !status || letter.status === Number(status))
    return answerPage(
      call,
      found.map(filed => readBy(reader, filed)),
    )
  })
  api.post('/queryById', call => {
    const reader = caller(call)
    const filed = named(call)
    const mayRead = filed && (filed.writer === reader || isPublic(filed.letter))
    // readBy copies the letter, so hiding the name for this reader leaves the one in the box
    // intact.
    return mayRead ? ok(call, readBy(reader, filed)) : refuse(call, '没有找到这封信')
  })

  return api
}
