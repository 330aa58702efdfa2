/** Makes a setting that isn't listed here an error. */
interface ViteTypeOptions {
  /**
   * Vite looks only for the presence of this key; its type plays no part.
   */
  strictImportMetaEnv: unknown
}

/**
 * Vite hands these over as text, and only names whose prefix its `envPrefix` admits. Each may be
 * absent, so whoever reads one must allow for undefined.
 */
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
  readonly VELMORA_WALLET_LINK?: string
  readonly VELMORA_WALLET_DOWNLOAD?: string
  readonly VELMORA_STATION_ADDRESS?: string
  readonly VELMORA_STATION_AREA_CODE?: string
  readonly VELMORA_STATION_LANDLINE?: string
  readonly VELMORA_STATION_MOBILE?: string
  readonly VELMORA_STATION_CONTACT?: string
}
