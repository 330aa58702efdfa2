interface ImportMetaEnv {
  readonly VELMORA_GATEWAY?: string
  readonly VELMORA_CONTENT?: string
  readonly VELMORA_SOCKET?: string
  readonly VELMORA_MAP?: string
  readonly VELMORA_DOWNLOAD?: string
}
