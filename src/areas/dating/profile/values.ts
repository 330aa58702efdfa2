/*
 * Translates between the service's profile and the flat fields of the form. `valuesOf` joins codes
 * that belong together into one text, such as marital status with children or the three parts of
 * an address, and `bodyOf` splits them again and adds the texts that go with the codes. Age,
 * zodiac and constellation come from the identity card number.
 */
import type { Numeric } from '@/common/records'
import { isGiven } from '@/common/texts'
import { homeRegion, secondRegion } from '@/components/form/regions'
import type { Picture } from '@/components/form/pictures'
import { pathOf } from '@/components/form/rows'
import type { DatingPhoto, DatingProfile, DatingProfileBody, Hobby } from '@/services/dating'
import { birthOf } from '../birth'
import { hunlianDicts, maritalOptions } from '../dictionaries'

/** Certifying, looking at what was sent, or asking for a change. */
export type FormMode = 'certify' | 'view' | 'change'

const usualSalaries = { certify: '2000-10000', view: '', change: '2000-3000' }

/**
 * Missing codes count as 1, so a marriage of 3 without children looks up "3-1". A path the options
 * don't have gives an empty text, a field still to be filled.
 */
function maritalOf({ marriage, children }: DatingProfile) {
  const path = pathOf(maritalOptions, `${marriage || 1}-${children || 1}`)
  return path.length ? `${path[0].value}-${path[1]?.value ?? 1}` : ''
}

/** What was typed in figures alone may come as a number. */
const textOf = (value?: Numeric | null) => String(value ?? '')

/** The form's fields from a profile. An empty text is a field that is still to be filled. */
export function valuesOf(profile: DatingProfile, hobbies: Hobby[], mode: FormMode) {
  const birth = birthOf(profile.idCard)
  // The first part decides: without it a default region is taken. A later part that is null leaves
  // its place empty, "a--c", so splitting at "-" still finds the others in position.
  const placeOf = (...parts: (string | null)[]) =>
    parts[0] ? parts.join('-') : mode === 'view' ? secondRegion : homeRegion
  // Photos start empty, as the profile passed in isn't read for them. An education of "03" becomes
  // "3"; 0 or a text that is no number becomes empty.
  return {
    headImg: textOf(profile.headImg),
    nickname: textOf(profile.nickname),
    showNameFlag: String(profile.showNameFlag || ''),
    coverImg: isGiven(profile.coverImg) ? profile.coverImg : '',
    photos: [] as Picture[],
    zodiac: birth?.zodiac ?? '',
    height: textOf(profile.height),
    weight: textOf(profile.weight),
    /** The codes of marital status and children, as "3-2". */
    marital: maritalOf(profile),
    laborunName: textOf(profile.laborunName),
    unitName: textOf(profile.unitName),
    census: textOf(profile.census),
    home: placeOf(profile.liveProvince, profile.liveCity, profile.liveArea),
    education: String(Number(profile.education) || ''),
    work: placeOf(profile.workProvince, profile.workCity, profile.workArea),
    salary: profile.salary || usualSalaries[mode],
    constellation: birth?.constellation ?? '',
    zqxt: textOf(profile.zqxt),
    loves: hobbies.filter(({ checked }) => Number(checked) === 1).map(({ value }) => String(value)),
    title: textOf(profile.title),
  }
}
/**
 * Derived from the function, so a field added there is known to rows and checks as well.
 */
export type Values = ReturnType<typeof valuesOf>

export function bodyOf(
  values: Values,
  profile: DatingProfile,
  hobbies: Hobby[],
  photos: DatingPhoto[],
): DatingProfileBody {
  // Takes out the fields that are sent in another shape. What remains goes along as typed, and so
  // would a newly added field. The photos come as a parameter instead.
  const { photos: _, marital, home, work, loves, ...asTyped } = values
  // Both levels must be found, as their values are read below without a guard; an unfilled marital
  // field has to be caught beforehand.
  const [marriage, children] = pathOf(maritalOptions, marital)
  const [liveProvince, liveCity, liveArea] = home.split('-')
  const [workProvince, workCity, workArea] = work.split('-')
  return {
    ...asTyped,
    marriage: Number(marriage.value),
    marriageText: marriage.text,
    children: Number(children.value),
    age: birthOf(profile.idCard)?.age ?? '',
    laborunCode: profile.laborunCode ?? '',
    liveProvince,
    liveCity,
    liveArea,
    workProvince,
    workCity,
    workArea,
    educationText: hunlianDicts.wenhua[Number(values.education)],
    userLoves: hobbies
      .filter(({ value }) => loves.includes(String(value)))
      .map(({ value, name }) => ({ love: value, loveText: name })),
    fileUploadDS: photos,
  }
}
