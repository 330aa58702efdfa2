/*
 * Pins down the rules of answering and timing as tables of worked cases. Answers go through both
 * entry builders and are compared with the exact objects to be sent. The clock cases all start at
 * 10:00:40, so the seconds within the minute influence the results.
 */
import { expect, test } from 'vitest'
import type { QuestionKind, QuizQuestion } from '@/services/quizzes'
import { examEntry, piecesOf, questionnaireEntry, withAnswer, type Answers, type Values } from './answers'
import { cutCountdown, examCountdown, inTime, minutesBegun } from './clock'

const [a, b] = [
  { itemId: 7, itemName: '甲', sort: 1 },
  { itemId: 8, itemName: '乙', sort: 2 },
]
/**
 * Gives an option as it looks where sort is not sent along.
 */
const unsorted = ({ itemId, itemName }: typeof a) => ({ itemId, itemName })

// Each row holds the kind, the values, the items expected in an exam and those expected in a
// questionnaire. The second row chooses 8 before 7 to show that the order of choosing survives.
test.for<[QuestionKind, Values, object[], object[]]>([
  [1, ['8'], [unsorted(b)], [unsorted(b)]],
  [2, ['8', '7'], [b, a], [unsorted(b), unsorted(a)]],
  [3, ['字'], [{ itemId: 7, itemName: '字' }], [{ itemName: '字' }]],
  [
    4,
    [null, '字'],
    [
      { ...a, itemName: null },
      { ...b, itemName: '字' },
    ],
    [{ vals: null }, { vals: '字', itemName: '字', sort: 2 }],
  ],
  [6, ['字'], [{ itemId: 7, itemName: '字' }], [{ itemId: null, itemName: '字' }]],
])('an answer of kind %i is sent in the form of its paper', ([type, values, inExam, inQuestionnaire]) => {
  const question: QuizQuestion = { id: 1, qaId: 2, qaQuestionId: 3, type, title: '', sort: 4, tbItem: [a, b] }
  // toStrictEqual also fails on a key that is present but undefined, which toEqual would let pass.
  expect(examEntry(question, values)).toStrictEqual({ id: 1, type, sort: 4, tbItem: inExam })
  expect(questionnaireEntry(question, values)).toStrictEqual({ id: 1, type, tbItem: inQuestionnaire })
})

test('a changed answer keeps its place, and an emptied one loses it', () => {
  let answers: Answers = []
  // The second 2 changes an existing answer, so the order is still 2, 0, 1. Emptying 0 and
  // answering it again then gives 2, 1, 0.
  for (const position of [2, 0, 1, 2]) answers = withAnswer(answers, position, ['字'])
  answers = withAnswer(withAnswer(answers, 0, ['', null]), 0, ['又'])
  expect(answers.map(({ position }) => position)).toEqual([2, 1, 0])
})

// At 10:13:20 there are 12 whole minutes left: the exam gets 12 * 60 + 59 - 40 = 739 seconds, the
// cut countdown 720. At 10:01:10 no whole minute is left, which gives 19 and 30.
test.for([
  ['12:00:00', 1800, 1800],
  ['10:13:20', 12 * 60 + 19, 12 * 60],
  ['10:01:10', 19, 30],
  ['unknown', undefined, undefined],
] as const)('thirty minutes from 10:00:40 with the end at %s', ([time, exam, cut]) => {
  const [now, end] = ['10:00:40', time].map(time => new Date(`2026-03-02T${time}`).getTime())
  expect([examCountdown(30, now, end), cutCountdown(30, now, end)]).toEqual([exam, cut])
})

// Twice the trip plus 5 seconds is kept back: 7 seconds for a trip of 1, 25 for a trip of 10. With
// the end 2 seconds away the result would be -5, so it is held at 0.
test.for([
  ['12:00:00', 1, 1800],
  ['10:12:59', 1, 739 - 7],
  ['10:12:59', 10, 739 - 25],
  ['10:00:42', 1, 0],
] as const)('an exam that ends at %s is handed in before, on a line of %i s', ([time, trip, countdown]) => {
  const [now, end] = ['10:00:40', time].map(time => new Date(`2026-03-02T${time}`).getTime()) as [number, number]
  expect(inTime(examCountdown(30, now, end), now, end, now + trip * 1000)).toBe(countdown)
})

test('the words around a blank keep their powers, pictures and formulas', () => {
  const title =
    '<p style="color:red">10<sup>3</sup>克 = <b>____</b>千克<img src="a.png"><br><math><mn>1</mn></math><svg><path d=""/></svg></p>'
  // The b tags around the blank are gone, so the split leaves no stray halves. The path survives
  // because the svg is kept as a whole.
  expect(piecesOf({ title } as QuizQuestion)).toEqual([
    '10<sup>3</sup>克 = ',
    '千克<img src="a.png"><math><mn>1</mn></math><svg><path d=""/></svg>',
  ])
})

// 1900 seconds round up to 32 minutes and are capped at 30. Without a limit, 60 seconds already
// count as the second minute begun.
test.for([
  [60, 30, 1],
  [61, 30, 2],
  [1900, 30, 30],
  [60, 0, 2],
])('%i seconds under a limit of %i are reported as %i minutes', ([seconds, limit, minutes]) => {
  expect(minutesBegun(seconds, limit)).toBe(minutes)
})
