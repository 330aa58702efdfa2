import { AidKind, Level, LevelState, RegisterStep, type RegisterProgress } from '@/services/hardship'
import { hardshipRules, studyRules, type Rule } from './progress'

/** Items by the title of their section. */
type Sections = Record<string, string[]>

/** Hardship aid and study aid are one set of pages: this is all in which they differ. */
export interface Programme {
  actType: AidKind
  name: string
  motto: string
  picture: string
  folder: '/pages/tekunzheng' | '/pages/autumnStudyAid'
  guide: Sections
  procedure: Sections
  numbersItems?: true
  rules: Rule[]
  awaitsSignatures: (progress: RegisterProgress) => boolean
  showsReason: (progress: RegisterProgress) => boolean
  hasGrant?: (progress: RegisterProgress) => boolean
  /** The archive sheet sets its long lines small, except on Android. */
  hasSmallPrint?: true
  /** The survey asks for the four findings, starts at the first housing options, and names relations as the service does. */
  surveysFindings?: true
}

const liesWithBase = ({ stateBase, archivesLevel }: RegisterProgress) =>
  stateBase === LevelState.passed && archivesLevel === Level.base

export const hardshipAid: Programme = {
  actType: AidKind.hardship,
  name: '困难帮扶',
  motto: '有困难，找工会',
  picture: '/static/assistance/hardship.png',
  folder: '/pages/tekunzheng',
  guide: {
    '(一)、困难职工家庭建档条件': [
      '家庭收入扣除因病、因残、因子女上学等必要支出后，月人均收入不高于本市最低生活保障标准的职工家庭，可以申请建档。',
    ],
    '(二)、不能建档情况': [
      '本人或家庭成员拥有两套（含）以上住宅或商业店铺的。',
      '拥有机动车辆（摩托车除外）、船舶、工程机械或大型农机具的。',
      '子女在高收费私立学校就读或自费出国留学的。',
      '本人或家庭成员是企业控股股东的。',
      '有明显高于当地一般水平的消费行为的。',
      '拒绝配合入户调查和收入核对的。',
      '本市规定的其他不能建档的情形。',
    ],
  },
  procedure: {
    '(一)、《办理流程》申报审核程序': [
      '职工向所在单位的基层工会提出申请，由基层工会入户调查并录入档案；区县或产业工会复核后报市总工会审批；审批通过的，发放困难职工证。',
    ],
  },
  numbersItems: true,
  rules: hardshipRules,
  awaitsSignatures: progress => liesWithBase(progress) && progress.registerStep === RegisterStep.hardshipSigning,
  showsReason: ({ stateBase }) => stateBase === LevelState.refused,
  hasSmallPrint: true,
}

export const studyAid: Programme = {
  actType: AidKind.study,
  name: '春雨助学',
  motto: '让每个孩子都能安心上大学',
  picture: '/static/assistance/study.png',
  folder: '/pages/autumnStudyAid',
  guide: {
    '(一）资助对象': [
      '已在工会建档、享受最低生活保障的困难职工家庭中，当年被一本、二本院校录取的子女。免收学费的学生，以及已获得其他同类资助的学生除外。',
    ],
    '(二）资助标准': ['每名学生一次性资助 5000 元，发放到职工本人的银行卡。'],
  },
  procedure: {
    '(一）时间安排': [
      '活动每年 7 月开始，9 月底结束，分三个阶段进行。',
      '调查审核（7 月至 8 月中旬）：基层工会受理申请并入户调查，区县或产业工会、市总工会逐级审核。',
      '资金发放（8 月下旬）：开学前把助学金发放到位。',
      '总结上报（9 月）：各级工会汇总资助情况，报市总工会。',
    ],
  },
  rules: studyRules,
  awaitsSignatures: progress =>
    liesWithBase(progress) && progress.registerStep === RegisterStep.studySigning && progress.isStudentType === 1,
  showsReason: ({ registerStep }) => registerStep > RegisterStep.failed,
  hasGrant: ({ stateCity }) => stateCity === LevelState.filed,
  surveysFindings: true,
}
