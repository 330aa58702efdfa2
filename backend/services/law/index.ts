/*
 * Builds the law service of one town. A desk and an aid office are created and filled with
 * samples, then handed to the groups of calls, which therefore all work on the same records. The
 * one router that is returned holds all of these groups.
 */
import type { Publicity } from '../../../src/services/law/consultations'
import { expertCalls } from '../../consulting/experts'
import { caseCalls } from '../../consulting/cases'
import { Desk } from '../../consulting/desk'
import { questionCalls } from '../../consulting/questions'
import { answerPage, caller, service } from '../../service'
import { timeText } from '../../time'
import type { Town } from '../../town'
import { AidOffice, aidCalls } from './aid'
import { consultationCalls } from './consultations'
import { isRecorded, lawyerCalls, lawyerQuestionCalls } from './lawyers'
import { addSamples, publicity } from './samples'
import { trade } from './trade'

export function law(town: Town) {
  const api = service()
  const desk = new Desk(town, trade)
  const office = new AidOffice(desk)
  // The office needs the desk in its constructor, so this link back is set afterwards. Being a
  // function, it reads the applications when called.
  desk.others = () => office.applications
  addSamples(desk, office)

  // Ids and times are made afresh for each call: the first row gets p1 and offset -3, the second
  // p2 and -9.
  api.post('/api/law/publicityMap/queryByPage', call => {
    caller(call, 'operator')
    return answerPage(
      call,
      publicity.map((row, index): Publicity => ({ ...row, id: `p${index + 1}`, createTime: timeText(-3 - index * 6) })),
    )
  })

  for (const calls of [
    expertCalls(desk),
    caseCalls(desk, call => office.takeEvaluation(call)),
    questionCalls(desk, isRecorded),
    consultationCalls(desk),
    lawyerCalls(desk, office),
    lawyerQuestionCalls(desk),
    aidCalls(office),
  ])
    api.route('/', calls)
  return api
}
