/*
 * Keeps favourites and visits, two tables of the same `Mark` shape over posts and resumes alike. A
 * mark is added only through `openSubject`, so the person must be able to open the subject at that
 * moment. Lists check again with `listed`, because a resume may have been withheld since, while
 * posts stay even when off the shelf. `rowOf` then words each subject for the owner of the mark.
 */
import type { BrowseRecord, CollectRecord } from '../../../src/services/local'
import { MarkKind } from '../../../src/services/local/codes'
import { answerPage, ok, service } from '../../service'
import { timeText } from '../../time'
import type { Person } from '../../town'
import { readCall, type Reader } from './checks'
import { isOnShelf, isPost, type Mark, type Market, type Table } from './market'
import { isKeptFrom, mayRead } from './privacy'
import { postRecord, resumeRow } from './views'

/** The post or the resume of that id, if the person may open it. */
export function openSubject(market: Market, { me, must }: Reader, id: string, isResume: boolean) {
  if (isResume) {
    const resume = market.resumes.find(id)
    // The trailing `&& resume` makes the expression yield the resume itself rather than `true`, so
    // that `must` can hand it on.
    return must(resume && mayRead(market, resume, me) && resume, '该简历不存在或未公开')
  }
  const post = market.posts.find(id)
  // Owners get no exception here: their own post must be on the shelf as well.
  return must(post && isOnShelf(post) && post, '该信息已下架')
}

/** Favourites and the browsing history. */
export function marks(market: Market) {
  const { favourites, visits } = market
  const api = service()

  // A filled `resumeId` takes precedence over `serviceId` and sends the search to the resumes.
  function namedSubject(reader: Reader) {
    const { resumeId, serviceId } = reader.fields
    return openSubject(market, reader, resumeId ?? serviceId, !!resumeId)
  }
  // Asks `isKeptFrom` and not `mayRead`, so a resume that is merely unpublished stays in the list,
  // while a hidden, shielded or cleared one drops out.
  const listed = (table: Table<Mark>, me: Person) =>
    table.of(me).filter(({ subject }) => isPost(subject) || !isKeptFrom(market, subject, me))
  const typeOf = ({ subject }: Mark) => (isPost(subject) ? MarkKind.post : MarkKind.resume)
  const rowOf = ({ subject, owner }: Mark) =>
    isPost(subject)
      ? { ...postRecord(market, subject, owner), serviceId: subject.id }
      : resumeRow(market, subject, owner)

  api.post('/collection/app/collectionAdd', call => {
    const reader = readCall(call, market)
    const subject = namedSubject(reader)
    // Adding a favourite twice leaves the first mark and its time as they are, and still answers
    // ok.
    if (!favourites.of(reader.me).some(mark => mark.subject === subject))
      favourites.add({ owner: reader.me, subject, time: timeText() })
    return ok(call)
  })
  api.post('/collection/app/updaterCollection', call => {
    const { me, fields } = readCall(call, market)
    const { collectId, serviceId, resumeId } = fields
    // Either the mark's own id or that of its subject will do, since a caller may know only one of
    // them. The owner test applies to both.
    favourites.remove(
      ({ owner, id, subject }) => owner === me && (id === collectId || subject.id === (resumeId ?? serviceId)),
    )
    return ok(call)
  })
  api.post('/collection/app/queryPagePerson', call => {
    const rows = listed(favourites, readCall(call, market).me).map((mark): CollectRecord => ({
      ...rowOf(mark),
      collectId: mark.id,
      collectType: typeOf(mark),
    }))
    return answerPage(call, rows)
  })

  api.post('/browse/app/browseAdd', call => {
    const reader = readCall(call, market)
    const subject = namedSubject(reader)
    // One row for each subject: a visit at 9:00 and another at 10:00 leave a single row with
    // `time` 9:00 and `laterTime` 10:00. It keeps its id and moves to the front, because it is
    // removed and added again.
    const earlier = visits.of(reader.me).find(visit => visit.subject === subject)
    visits.remove(visit => visit === earlier)
    visits.add(earlier ? { ...earlier, laterTime: timeText() } : { owner: reader.me, subject, time: timeText() })
    // Repeated visits count each time, the owner's own visits do not.
    if (isPost(subject) && subject.owner !== reader.me) subject.views++
    return ok(call)
  })
  api.post('/browse/app/queryPageBrowse', call => {
    const rows = listed(visits, readCall(call, market).me).map((visit): BrowseRecord => ({
      ...rowOf(visit),
      browseId: visit.id,
      browseType: typeOf(visit),
      createTime: visit.time,
      updateTime: visit.laterTime,
    }))
    return answerPage(call, rows)
  })
  api.post('/browse/app/deleteBrowse', call => {
    const { me, fields } = readCall(call, market)
    visits.remove(({ owner, id }) => owner === me && id === fields.browseId)
    return ok(call)
  })
  api.post('/browse/app/deleteBatchBrowse', call => {
    const { me } = readCall(call, market)
    visits.remove(({ owner }) => owner === me)
    return ok(call)
  })

  return api
}
