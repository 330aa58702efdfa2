/*
 * Serves the self-tests: it lists a scale's questions, scores submitted answers and lists a
 * person's earlier results. Questions are built afresh from the scale on each call, and answers
 * are checked against that same build, so ids must come out alike every time. Results live in a
 * map inside selfTestCalls and last as long as that map. The level titles go into the desk's
 * shared dictionaries, where a result's number finds its title.
 */
import type {
  SelfTestAnswer,
  SelfTestQuestion,
  SelfTestRecord,
  SelfTestScore,
} from '../../../src/services/care/selfTests'
import type { Desk } from '../../consulting/desk'
import { answerPage, bodyOf, caller, ok, refusal, service, type Call } from '../../service'
import { timeText } from '../../time'
import { frequencies, scales, type Scale } from './scales'

/** Every fourth statement is a relief, so that one letter throughout gives no extreme. */
function questionsOf({ type, burdens, reliefs }: Scale) {
  // Each relief takes the next three burdens, so a scale needs three burdens for each relief;
  // further ones would be left out.
  const titles = reliefs.flatMap((relief, index) => [...burdens.slice(index * 3, index * 3 + 3), relief])
  return titles.map((title, index): SelfTestQuestion => {
    // Ids come from type and position: the second choice of the fourth question in scale 1 is
    // st1-4-2. Reordering statements gives an id another meaning.
    const id = `st${type}-${index + 1}`
    const options = frequencies.map((content, place) => ({ id: `${id}-${place + 1}`, content, sort: `${place + 1}` }))
    return { id, title, options }
  })
}

/**
 * The result is the count of levels reached, which equals the level's sequence in the dictionary.
 * On the depression scale 42 points become 53, which reaches the levels from 0 and 53, so the
 * result is 2.
 */
function scoreOf({ type, levels }: Scale, roughScore: number): SelfTestScore {
  const sumScore = Math.round(roughScore * 1.25)
  return { type, roughScore, sumScore, result: levels.filter(([from]) => from <= sumScore).length }
}

function scaleIn(call: Call) {
  const scale = scales.find(({ type }) => String(type) === call.get('fields').type)
  if (!scale) throw refusal(call, '没有找到这份量表', 404)
  return scale
}

/** Each question needs one answer out of its own choices. */
function roughScoreIn(call: Call, scale: Scale) {
  const { answers } = bodyOf<{ answers: (SelfTestAnswer | null)[] }>(call)
  const questions = questionsOf(scale)
  // A list of the wrong length counts as empty, so the first question already fails below.
  const given = Array.isArray(answers) && answers.length === questions.length ? answers : []
  const points = questions.map(({ id, title, options }) => {
    const chosen = given.find(answer => answer?.questionId === id)?.optionId
    // Choice ids contain their question's id, so a choice taken from another question isn't found
    // here.
    const place = options.findIndex(option => option.id === chosen)
    if (place < 0) throw refusal(call, '请答完全部题目')
    return scale.reliefs.includes(title) ? options.length - place : place + 1
  })
  return points.reduce((sum, point) => sum + point)
}

const samples: [daysAgo: number, scale: Scale, roughScore: number][] = [
  [3, scales[1], 44],
  [18, scales[0], 35],
  [46, scales[1], 38],
]

/** A result is told to its own person only: not even a counsellor reads it. The answers aren't kept. */
export function selfTestCalls({ town, trade, dictionaries }: Desk) {
  const api = service().basePath(trade.base)
  for (const { dictionary, levels } of scales)
    dictionaries[dictionary] = levels.map(([, title], index) => ({ title, sequence: index + 1 }))

  /** By person, the newest first. */
  const records = new Map<string, SelfTestRecord[]>()
  const recordOf = (score: SelfTestScore, daysAgo = 0) => ({
    ...score,
    id: town.newId(),
    createTime: timeText(-daysAgo),
  })
  records.set(
    'u2046',
    samples.map(([daysAgo, scale, roughScore]) => recordOf(scoreOf(scale, roughScore), daysAgo)),
  )

  api.post('/question/queryByPage', call => {
    caller(call, 'operator')
    return answerPage(call, questionsOf(scaleIn(call)))
  })

  api.post('/userQuestionScore/addInfo', call => {
    const { id } = caller(call, 'operator')
    const scale = scaleIn(call)
    // Scoring throws on bad answers before anything is stored.
    const score = scoreOf(scale, roughScoreIn(call, scale))
    records.set(id, [recordOf(score), ...(records.get(id) ?? [])])
    return ok(call, score)
  })

  api.post('/userQuestionScore/queryByPage', call => {
    const own = records.get(caller(call, 'operator').id) ?? []
    // A missing type or 0 is falsy here and so lets both scales through.
    const type = Number(call.get('fields').type)
    return answerPage(
      call,
      own.filter(record => !type || record.type === type),
    )
  })

  return api
}
