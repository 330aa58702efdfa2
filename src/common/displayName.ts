export interface Named {
  name: string | null
  nickname?: string | null
  showNameFlag?: number | string | null
}

/** The name under which a member of the dating service wants to be seen. */
export const displayName = (member: Named) =>
  Number(member.showNameFlag) === 1 ? member.nickname || '未设置昵称' : member.name || '未知'
