/*
 * Builds the three cards of the dating profile form as data: rows with a key into `Values`, a
 * label and the control that edits them. `rowsOfCards` describes them for the mode at hand, and
 * `cardsOf` then adapts each row to reading or editing and flags the required ones. Some rows act
 * beyond their own field: the two single pictures are copied into the store, the nickname can be
 * emptied, and a stored photo is deleted at the service straight away.
 */
import { h, type Component, type FunctionalComponent } from 'vue'
import { accepted, dataOf, isInDoubt, orNothing } from '@/common/http'
import { isSame } from '@/common/texts'
import { homeRegion, regions } from '@/components/form/regions'
import type { Picture, PictureRules } from '@/components/form/pictures'
import type { FormCard, FormRow } from '@/components/form/rows'
import { toast } from '@/kit'
import { queryOwnDetail, removePhoto, type Hobby } from '@/services/dating'
import { useHunlian } from '@/store/hunlian'
import { hunlianDicts, maritalOptions, optionsOf } from '../dictionaries'
import { mostPhotos } from '../photos'
import OnePicture from './OnePicture.vue'
import ValueRanking from './ValueRanking.vue'
import type { FormMode, Values } from './values'

type Row = FormRow<Values>

interface Setting {
  mode: FormMode
  /** Nothing can be changed. */
  readonly: boolean
  /**
   * Has to be the object the form edits: the rows count its photos and write the nickname back
   * into it.
   */
  values: Values
  hobbies: Hobby[]
  uploadAll: PictureRules['uploadAll']
}

/** A row hands its component the model only. */
function withProps(component: Component, props: object): FunctionalComponent {
  // The model comes last and wins over fixed props of the same name. It is handed on whole,
  // listeners included, so Vue's own passing on of attributes is switched off.
  return Object.assign((model: object) => h(component, { ...props, ...model }), { inheritAttrs: false })
}

/** A stored photo is deleted at once, whether or not the form is sent. */
async function remove({ id }: Picture) {
  // A picture without an `id` isn't among the stored photos, so there is nothing to delete at the
  // service.
  if (!id) return
  try {
    await accepted(removePhoto(id))
  } catch (reason) {
    // A clear refusal goes to the caller. Only where the outcome is open is the profile asked
    // whether the photo is still there.
    if (!isInDoubt(reason)) throw reason
    // A photo that is gone would come back with the next change. Where nobody can tell, it isn't sent along either.
    const detail = await orNothing(dataOf(queryOwnDetail()))
    if (!detail) return
    // A photo still listed wasn't deleted, and the first error goes on. One no longer listed
    // counts as deleted and gets the success text below.
    if (detail.userPhotos?.some(photo => isSame(photo.id, id))) throw reason
  }
  toast('删除成功!', { success: true })
}

const regionRow = (key: Row['key'], label: string): Row => ({
  key,
  label,
  kind: 'region',
  options: regions,
  start: homeRegion,
})

/**
 * Makes new row objects at each call, which is what lets `cardsOf` change them in place. The
 * hobbies' values become texts here because `loves` holds texts as well.
 */
function rowsOfCards({ mode, readonly, values, hobbies, uploadAll }: Setting): Row[][] {
  const hunlian = useHunlian()
  const photoRules = { uploadAll, remove, readonly, uncounted: true }
  return [
    [
      {
        key: 'headImg',
        label: '头像',
        note: '为保证资料真实性，请上传本人正面清晰照片，不符合要求将不予审核通过',
        component: withProps(OnePicture, { name: '头像', width: 300, height: 300, readonly }),
        // The store follows at once, before the form is sent.
        onChange: address => (hunlian.avatarurl = address),
      },
      {
        key: 'nickname',
        label: '昵称',
        placeholder: '请输入昵称',
        max: 12,
        onChange(nickname) {
          // Some keyboards write past a field's limit.
          if (nickname.length <= 12) return
          toast('昵称长度不得超过12个字符')
          // A name of 13 is emptied, not cut to 12, and the empty field then fails the nickname
          // check. `length` counts UTF-16 units, so an emoji usually takes two or more.
          values.nickname = ''
        },
      },
      { key: 'showNameFlag', label: '对外显示', kind: 'chips', options: optionsOf(['', '昵称', '姓名']).slice(1) },
      {
        key: 'coverImg',
        label: '封面图',
        component: withProps(OnePicture, { name: '封面图', width: 352, height: 240, readonly }),
        onChange: address => (hunlian.fengmiantu = address),
      },
      {
        key: 'photos',
        label: '个人照片(最多上传6张)',
        kind: 'pictures',
        max: mostPhotos,
        pictures: photoRules,
        // Read anew at each drawing: new rows would replace the components of the old ones.
        get note() {
          const hint = '为保证资料真实性，请上传本人清晰照片，可以展示生活形象最佳，不符合要求将不予审核通过'
          // With two photos chosen this reads "4/6". The 6 here and the one in the label are plain
          // text and don't follow `mostPhotos`.
          return readonly ? hint : `还可上传 ${mostPhotos - values.photos.length}/6。${hint}`
        },
      },
    ],
    [
      { key: 'zodiac', label: '属相', kind: 'shown' },
      { key: 'height', label: '身高', kind: 'number', end: 'cm' },
      { key: 'weight', label: '体重', kind: 'number', end: 'kg' },
      { key: 'marital', label: '婚姻状况/子女情况', kind: 'levels', options: maritalOptions, confirmText: '确定' },
      {
        key: 'laborunName',
        label: '所属工会',
        kind: 'shown',
        note: '如果工会信息不正确，请通过【转会】转移到您所在工会',
      },
      {
        key: 'unitName',
        label: '工作单位',
        kind: 'shown',
        note: '如果单位信息不正确，请联系您所在工会转移',
        when: () => mode !== 'view',
      },
      regionRow('census', '户籍'),
      regionRow('home', '现居地址'),
      { key: 'education', label: '文化程度', options: optionsOf(hunlianDicts.wenhua).slice(1) },
      regionRow('work', '工作区域'),
      mode === 'view'
        ? { key: 'salary', label: '月薪', kind: 'shown' }
        : { key: 'salary', label: '月薪', kind: 'range', steps: { from: 2000, to: 10000, step: 1000, unit: '元' } },
      { key: 'constellation', label: '星座', kind: 'shown' },
    ],
    [
      { key: 'zqxt', label: '志趣相投', component: withProps(ValueRanking, { readonly, restarts: mode === 'change' }) },
      {
        key: 'loves',
        label: '兴趣爱好',
        kind: 'chips',
        options: hobbies.map(({ name, value }) => ({ text: name, value: String(value) })),
      },
      { key: 'title', label: '择偶标准', kind: 'long', placeholder: '最多输入200字', max: 200 },
    ],
  ]
}

/** The one form of the certification, its read-only copy and the change request. */
export function cardsOf(setting: Setting): FormCard<Values>[] {
  const { mode, readonly } = setting
  // Outside certifying the last entry is `false`, which equals no key, so the cover picture is
  // flagged as required for a change.
  const optional = ['showNameFlag', 'zodiac', 'constellation', mode === 'certify' && 'coverImg']

  function adapt(row: Row): Row {
    // The row is changed in place because a spread would read the photo row's `note` getter once
    // and freeze its count. Photos keep their kind, as their rules carry `readonly` already.
    const own = readonly && row.kind !== 'pictures' ? Object.assign(row, { kind: 'shown' as const }) : row
    // A spread does no harm here, since the note is dropped anyway.
    if (mode === 'view') return { ...own, note: undefined }
    return Object.assign(own, { required: !optional.includes(row.key) })
  }

  return rowsOfCards(setting).map(rows => ({ rows: rows.map(adapt) }))
}
