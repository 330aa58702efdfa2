interface ImportMetaEnv {
  readonly VELMORA_CONTENT?: string
  readonly VELMORA_MAP_TILES?: string
  readonly VELMORA_DOWNLOAD?: string
  readonly VELMORA_REGION?: string
  readonly VELMORA_SECOND_REGION?: string
  readonly VELMORA_MOOD_POSTER?: string
  readonly VELMORA_LESSONS?: string
  readonly VELMORA_LESSON_POSTER?: string
  readonly VELMORA_PROVINCE_CODE?: string
  readonly VELMORA_MERCHANT_SITE?: string
}
