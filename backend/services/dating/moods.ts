/*
 * Runs the moods that members post, with their likes and comments, for the first generation only.
 * Reading, answering and deleting go through `postFor`, which finds the post and checks that the
 * member may deal with its author. Posts are shared through the club and kept with the latest
 * first, an order on which the lists rely. Lists and details are turned into the app's form by
 * `moodOf`.
 */
import type { Mood, MoodDetail } from '../../../src/services/dating'
import { MoodAnswer } from '../../../src/services/dating/codes'
import { timeText } from '../../time'
import type { Account, Post } from './club'
import { insist, keepPicture, numberedFiles, pageBy, reach, type Desk } from './operations'
import { faceOf } from './views'

/** A single picture is shown large, several small. */
function moodOf({ author, pictures, likes, comments, ...told }: Post): Mood {
  // With one picture `bigimg` holds it and `smimg` is empty; with three it is the other way round;
  // with none both are empty.
  return {
    ...faceOf(author),
    ...told,
    create_user: author.person.id,
    bigimg: pictures.length === 1 ? pictures[0] : '',
    smimg: pictures.length > 1 ? pictures : [],
    mark_like_num: likes.size,
    comment_num: comments.length,
  }
}

export function moods({ club, legacy }: Desk) {
  const { posts, town } = club
  const listOf = (authors: Account[], fields: Parameters<typeof pageBy>[1]) => {
    const theirs = posts.filter(({ author }) => authors.includes(author))
    return { list: pageBy(theirs, fields).map(moodOf) }
  }

  // A member's own post skips `reach`, which would refuse them as their own counterpart. For the
  // same reason the list of a single author treats the member's own id apart.
  function postFor(me: Account, id?: string) {
    const post = posts.find(post => post.id === id)
    insist(post, '这条动态已被删除')
    if (post.author !== me) reach(club, me, post.author.person.id)
    return post
  }

  legacy('/dairy/dairyUserList', (me, fields) => listOf([me, ...club.followsOf(me)], fields))
  legacy('/dairy/dairyCenterList', (me, fields) => listOf([me], fields))
  legacy('/dairy/getUserDairyList', (me, fields) =>
    listOf([fields.userId === me.person.id ? me : reach(club, me, fields.userId)], fields),
  )

  legacy('/dairy/dairyUserDetail', (me, { diary_id }): { map: MoodDetail } => {
    const post = postFor(me, diary_id)
    // Comments by people whom the viewer may not see are left out, but the viewer's own always
    // show.
    const shown = post.comments.filter(({ author }) => author === me || club.canSee(me, author))
    return { map: { ...moodOf(post), msg: shown.map(({ author, ...said }) => ({ ...faceOf(author), ...said })) } }
  })

  legacy('/dairy/addDairy', (me, { diary_text = '' }, call) => {
    const files = numberedFiles(call)
    insist(club.isListed(me), '单身认证通过后才有权限发布动态,请先单身认证')
    insist(diary_text.trim() || files.length, '发布内容不允许为空!')
    insist(files.length <= 9, '最多上传9张图片')
    // Runs after the checks on membership, content and number, so a refused post stores no
    // pictures. A file that isn't an image throws here, before the post is entered.
    const pictures = files.map(file => keepPicture(call, file))
    const told = { id: town.newId(), create_time: timeText(), diary_text, video: '' }
    posts.unshift({ ...told, author: me, pictures, likes: new Set(), comments: [] })
  })

  legacy('/dairy/adddairyMsg', (me, { diary_id, msg_type, comment = '' }) => {
    const { likes, comments } = postFor(me, diary_id)
    if (msg_type === String(MoodAnswer.like)) {
      // Read before the like is added: 1 for a first like, 2 for a repeated one. The set keeps the
      // count unchanged in the second case.
      const code = likes.has(me) ? 2 : 1
      likes.add(me)
      return { code }
    }
    insist(comment.trim(), '评论内容不允许为空！')
    comments.push({ id: town.newId(), author: me, create_time: timeText(), comment })
    return {}
  })

  legacy('/dairy/deldairy', (me, { diary_id }) => {
    const post = postFor(me, diary_id)
    // `postFor` also lets through posts of others that the member may read, so ownership needs its
    // own check.
    insist(post.author === me, '只能删除自己的动态')
    posts.splice(posts.indexOf(post), 1)
  })

  legacy('/dairy/deldairyMsg', (me, { diary_id, diarymsg_id }) => {
    const { comments } = postFor(me, diary_id)
    const index = comments.findIndex(({ id, author }) => id === diarymsg_id && author === me)
    // Id and author are matched together, so not even the author of the mood can delete a
    // stranger's comment. Without this check an index of -1 would make `splice` remove the last
    // comment.
    insist(index >= 0, '只能删除自己的评论')
    comments.splice(index, 1)
  })
}
