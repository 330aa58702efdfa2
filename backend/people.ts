import { md5, type Person } from './town'

export const samplePeople = (): Person[] => [
  { id: 'u1001', phone: '13800002046', password: md5('Velmora#2026'), nickName: '林小满', avatar: '/u/cms/avatar/bear.webp', idCard: '', realName: '' },
]
