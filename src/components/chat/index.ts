export { saidIn, type ChatLine, type Said, type Speaker } from './chat'
export { useCentreChat } from './useCentreChat'
export { useCareChat, useDirectChat, useGroupChat } from './useConsultationChat'
