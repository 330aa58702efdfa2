/*
 * Assembles the dating service for a town: one desk over one club, on which every subject enters
 * its operations, so that all of them share the same accounts.
 */
import type { Town } from '../../town'
import { creditPast } from '../points'
import { activities } from './activities'
import { certification } from './certification'
import { Club, isCertified } from './club'
import { friendship } from './friendship'
import { inbox } from './inbox'
import { moods } from './moods'
import { openDesk } from './operations'
import { profiles } from './profiles'
import { recommending } from './recommending'
import { relations } from './relations'
import { addSamples } from './samples'

/** Both generations of the dating service. */
export function dating(town: Town) {
  const desk = openDesk(new Club(town))
  const subjects = [profiles, certification, recommending, relations, activities, friendship, inbox, moods]
  for (const enter of subjects) enter(desk)
  addSamples(desk.club)
  // Has to follow `addSamples`, since it credits only the certified accounts that exist by now.
  for (const account of desk.club.accounts.values())
    if (isCertified(account)) creditPast(town, account.person, 'HLYC00001')
  return desk.api
}
