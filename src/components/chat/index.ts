export { saidIn, type Chat, type ChatLine, type Said, type Speaker } from './chat'
export { useCentreChat } from './useCentreChat'
export { useCareChat, useDirectChat, useGroupChat } from './useConsultationChat'
