import { openPage } from '@/kit'
import { areaPicture } from '../posts'

/** One picture of a tab's grid, and what a tap on it does. */
export const entry = (text: string, picture: string, open: () => unknown) => ({ text, img: areaPicture(picture), open })

export const openLifeList = (category: number) => openPage('/pages/convenience/home/lifeList', { category })
export const openJobs = () => openPage('/pages/convenience/job/jobList')
export const openResume = () => openPage('/pages/convenience/resume/editRsume')
