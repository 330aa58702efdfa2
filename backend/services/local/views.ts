/*
 * Turns stored posts and résumés into the records that the phone shows. Codes become titles
 * through the catalogue, and the market adds what isn't stored on the subject itself, such as
 * favourites, merchant and applications. Much depends on the reader: a post may be shown without
 * one, with its phone number masked, while a résumé needs one. resumeRecord builds on resumeRow,
 * so list and detail agree in the fields they share. Nothing here changes the market.
 */
import dayjs from 'dayjs'
import type { PostRecord, ResumeRecord, ResumeRow } from '../../../src/services/local'
import { Flag, negotiable, PostKind, Publisher, Review, Scope } from '../../../src/services/local/codes'
import type { Person } from '../../town'
import { districtOf, titleOf } from './catalogue'
import { isOnShelf, type Market, type Post, type Resume } from './market'
import { mayRead, nameOnResume, shownName } from './privacy'

export const asPictures = (addresses: string[]) => addresses.map(fileAddr => ({ fileAddr }))

/**
 * Jobs and services have separate label tables, so the kind must choose the table before a code
 * can be read.
 */
export const labelsOf = ({ kind, labels }: Post) =>
  labels.map(label => titleOf(kind === PostKind.job ? 'position_label' : 'service_label', label))

/**
 * Marks are compared by object, not by id, so the subject passed in has to be the market's own
 * object and not a copy. Without a reader the answer is no.
 */
const favourState = (market: Market, subject: Post | Resume, reader?: Person) =>
  reader && market.favourites.of(reader).some(mark => mark.subject === subject) ? Flag.yes : Flag.no

/**
 * Negotiable comes first and holds for both kinds. Otherwise a job shows the title of its salary
 * code, and a service its price with the unit, so a price of 80 gives 80元/ and the unit's title.
 */
function payOf({ kind, pricing, price, salary }: Post) {
  if (pricing === negotiable) return '面议'
  return kind === PostKind.job ? titleOf('salary', salary) : `${price}元/${titleOf('valuation_type', pricing)}`
}

/**
 * The merchant is looked up for a job or for an owner who is an employer; anybody else appears as
 * a person. An offer names the owner's certification for that very category, or nothing if there
 * is none, while other kinds put the contact there. countServices counts all of the owner's posts
 * on the shelf, not just those of this kind.
 */
function publisherOf(market: Market, { owner, kind, category, contact }: Post, reader?: Person) {
  const merchant = kind === PostKind.job || market.isEmployer(owner) ? market.merchantOf(owner) : undefined
  return {
    publishUserId: owner.id,
    publishUserName: shownName(market, owner, reader),
    publishUserAvatar: owner.avatar,
    userType: merchant ? Publisher.merchant : Publisher.person,
    qualificationName: kind === PostKind.offer ? market.certificationOf(owner, category)?.name : contact,
    merchantName: merchant?.name ?? contact,
    merchantShortName: merchant?.shortName,
    wapLogo: merchant?.logo,
    unitIndustry: merchant?.industry,
    countServices: market.posts.of(owner).filter(isOnShelf).length,
  }
}

export function postRecord(market: Market, post: Post, reader?: Person): PostRecord {
  // These names feed two fields. The address joins them all and drops empty parts, while
  // merchantAreaName shortens more than two: three districts become the first name followed by
  // 等3区, but two are written out.
  const names = post.districts.map(code => districtOf(code)?.areaName)
  const isJob = post.kind === PostKind.job
  // Without a reader the middle four digits are hidden, so 13800002046 becomes 138****2046.
  // isShelf is yes for a post that is deleted or whose status is takenDown or above, so yes means
  // off the shelf. A pricing of zero or empty text is left out of the record.
  return {
    id: post.id,
    serviceType: post.kind,
    categoryType: isJob ? Scope.work : Scope.life,
    title: post.title,
    description: post.description,
    pricingMethod: post.pricing || undefined,
    salaryStr: payOf(post),
    servicesLabelList: labelsOf(post).map(labelTitle => ({ labelTitle })),
    fileInfoList: asPictures(post.pictures),
    address: [names.join('、'), post.address].filter(Boolean).join(' '),
    merchantAreaName: names.length > 2 ? `${names[0]}等${names.length}区` : names.join('、'),
    merchantAddress: post.address,
    contactPerson: post.contact,
    contactPersonName: post.contact,
    // The home tab shows posts to everybody; numbers are for those who have logged in.
    contactPhone: reader ? post.phone : `${post.phone.slice(0, 3)}****${post.phone.slice(7)}`,
    serviceStatus: post.status,
    isShelf: post.isDeleted || post.status >= Review.takenDown ? Flag.yes : Flag.no,
    isCollection: favourState(market, post, reader),
    browseNum: post.views,
    ...publisherOf(market, post, reader),
    ...(isJob
      ? {
          positionTypeStr: market.positionNames(post.positions),
          degreeRequiredStr: titleOf('education', post.education),
          workYearStr: titleOf('work_year', post.years),
          sendNum: market.applications.filter(({ job }) => job === post).length,
        }
      : { category: post.category, price: post.price, serviceDate: post.hours }),
  }
}

/**
 * Counts full years up to now: a day eighteen months ago gives 1.
 */
const yearsSince = (day: string) => dayjs().diff(day, 'year')

export function resumeRow(market: Market, resume: Resume, reader: Person) {
  const years = yearsSince(resume.workingSince)
  // mayRead does nothing but set isShelf, with yes for a reader who may not read; the row is built
  // either way. Zero full years of work read as 1年以内, since 0年经验 would say nothing.
  return {
    resumeId: resume.id,
    isShelf: mayRead(market, resume, reader) ? Flag.no : Flag.yes,
    headPicUrl: resume.picture,
    realName: nameOnResume(resume, reader),
    realNameShow: resume.showsFullName ? Flag.yes : Flag.no,
    sex: resume.sex,
    createTime: resume.time,
    age: yearsSince(resume.birthday),
    highestSchoolingStr: titleOf('education', resume.education),
    workYearStr: years ? `${years}年经验` : '1年以内',
    positionStr: market.positionNames(resume.positions),
    expectationSalaryStr: titleOf('salary', resume.salary),
  } satisfies ResumeRow
}

export function resumeRecord(market: Market, resume: Resume, reader: Person): ResumeRecord {
  // The row's age is reused for ageStr, so the number and its text can't differ.
  const row = resumeRow(market, resume, reader)
  // The last fields depend on who reads. Owners get the raw dates and the isShown switch, which
  // they need for editing; anybody else gets whether they have marked the résumé.
  return {
    ...row,
    userId: resume.owner.id,
    phone: resume.phone,
    ageStr: `${row.age}岁`,
    highestSchooling: resume.education,
    positionType: resume.positions.join(','),
    expectationSalary: resume.salary || '',
    workAreaList: resume.districts.flatMap(code => districtOf(code) ?? []),
    selfIntroduction: resume.introduction,
    workExperienceList: resume.work,
    educationalList: resume.schools,
    ...(resume.owner === reader
      ? { birthday: resume.birthday, workingTime: resume.workingSince, isShow: resume.isShown ? Flag.yes : Flag.no }
      : { isCollection: favourState(market, resume, reader) }),
  }
}
