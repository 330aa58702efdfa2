import type { Town } from '../../town'
import { activities } from './activities'
import { certification } from './certification'
import { Club } from './club'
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
  return desk.api
}
