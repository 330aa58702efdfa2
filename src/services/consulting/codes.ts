import type { CodeOf } from '@/common/records'

/** `anonymous` of whatever a member brings. */
export const Asker = { anonymous: 1, named: 2 } as const
export type Asker = CodeOf<typeof Asker>

/** `status` of a consultation. The member's verdict is one of the first two; `ended` is without any. */
export const CaseStatus = { solved: 1, unsolved: 2, goingOn: 3, ended: 4 } as const
export type CaseStatus = CodeOf<typeof CaseStatus>

/** What a member's list of consultations is asked for. An expert's takes a `CaseStatus`, or 0 for all. */
export const OwnCaseFilter = { all: 1, ended: 2, goingOn: 3 } as const
export type OwnCaseFilter = CodeOf<typeof OwnCaseFilter>

/** `status` of a question. The two services tell an unanswered one differently. */
export const QuestionStatus = { answered: 1, unansweredInCare: 2, unansweredInLaw: 3 } as const
export type QuestionStatus = CodeOf<typeof QuestionStatus>
