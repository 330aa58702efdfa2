interface ImportMetaEnv {
  readonly VELMORA_CONTENT?: string
  readonly VELMORA_DOWNLOAD?: string
}
