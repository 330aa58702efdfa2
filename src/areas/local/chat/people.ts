import { reactive } from 'vue'
import { orNothing, rowsOf, wordless } from '@/common/http'
import { convenientApi, type ChatUser } from '@/services/local'

/** Names and pictures by user id. What is drawn before they are there gets them when they come. */
export function useChatUsers() {
  const users = reactive(new Map<string, ChatUser>())
  async function lookUp(ids: string[]) {
    if (!ids.length) return
    const call = convenientApi.queryUserListByIds({ userId: [...new Set(ids)].join(',') })
    const found = await orNothing(rowsOf(call, wordless))
    for (const user of found?.rows ?? []) users.set(String(user.userId), user)
  }
  return { users, lookUp }
}
