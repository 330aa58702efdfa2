/*
 * Puts the care service together for one town. A single desk is made, filled with samples and
 * handed to every group of calls, so that a consultation opened through one group is seen by the
 * others.
 */
import { expertCalls } from '../../consulting/experts'
import { caseCalls } from '../../consulting/cases'
import { Desk } from '../../consulting/desk'
import { questionCalls } from '../../consulting/questions'
import { service } from '../../service'
import type { Town } from '../../town'
import { consultationCalls, isRecorded } from './consultations'
import { gameCalls } from './games'
import { addSamples } from './samples'
import { selfTestCalls } from './selfTests'
import { trade } from './trade'

export function care(town: Town) {
  const api = service()
  const desk = new Desk(town, trade)
  // Runs before any calls are mounted, so the first request already finds counsellors and cases.
  addSamples(desk)

  const counselling = [expertCalls(desk), caseCalls(desk), questionCalls(desk, isRecorded), consultationCalls(desk)]
  for (const calls of [...counselling, selfTestCalls(desk), gameCalls(desk)]) api.route('/', calls)
  return api
}
