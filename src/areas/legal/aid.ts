/*
 * Turns the status of an aid application into the word and tone it is shown with, and keeps the
 * addresses of two legal aid pages.
 */
import { entryFor } from '@/common/records'
import { aidWords, type StatusWord } from '@/components/consulting/wording'
import { AidStatus } from '@/services/law/codes'

/**
 * The type demands an entry for each status, so the toneless ones spell out `undefined`.
 */
const tones: Record<AidStatus, StatusWord['tone']> = {
  [AidStatus.inReview]: 'active',
  [AidStatus.refused]: 'alert',
  [AidStatus.awaitsLawyer]: 'active',
  [AidStatus.goingOn]: 'active',
  [AidStatus.finished]: undefined,
  [AidStatus.revoked]: undefined,
}

export const aidStatusOf = (status?: AidStatus): StatusWord => ({
  status: entryFor(aidWords, status),
  tone: entryFor(tones, status),
})

export const aidList = '/pages/legalService_client/aidRecord/aidRecord'
export const aidForm = '/pages/legalService_client/service/legalAid'
