import type { Person } from '../../town'
import type { Market, Resume } from './market'

const compoundSurname =
  /^(欧阳|司马|上官|诸葛|东方|皇甫|尉迟|公孙|慕容|夏侯|司徒|令狐|端木|南宫|宇文|长孙|轩辕|呼延|申屠|西门)./

function surnameOf(name: string) {
  const isCompound = name.length === 4 || compoundSurname.test(name)
  return name.slice(0, isCompound ? 2 : 1)
}

export const shields = (market: Market, owner: Person, reader: Person) =>
  market.shields.of(owner).some(({ merchant }) => merchant.owner === reader)

/** Hidden, shielded or cleared: the reader learns nothing of it, not even in an old favourite or application. */
export const isKeptFrom = (market: Market, resume: Resume, reader: Person) =>
  !resume.isShown || shields(market, resume.owner, reader) || !market.resumes.find(resume.id)

/** Employers read what is published, and what was sent to them. */
export function mayRead(market: Market, resume: Resume, reader: Person) {
  if (resume.owner === reader) return true
  if (isKeptFrom(market, resume, reader) || !market.isEmployer(reader)) return false
  return resume.isPublished || market.applications.some(sent => sent.resume === resume && sent.job.owner === reader)
}

/** The app words the surname with a title; the given name never leaves the service. */
export const nameOnResume = (resume: Resume, reader: Person) =>
  resume.showsFullName || resume.owner === reader ? resume.name : `${surnameOf(resume.name)}**`

/** Who shows only a surname does so on posts and in chats too: their user id would lead from there to the resume. */
export function shownName(market: Market, person: Person, reader?: Person) {
  const resume = market.resumeOf(person)
  if (resume && !resume.showsFullName && person !== reader)
    return surnameOf(resume.name) + (resume.sex === 1 ? '先生' : '女士')
  const isResumeOpen = resume && reader && mayRead(market, resume, reader)
  return (isResumeOpen && resume.name) || person.realName || person.nickName || `用户${person.phone.slice(-4)}`
}
