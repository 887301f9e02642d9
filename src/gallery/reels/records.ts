/** A finished show reel, as the event's backend lists it. */
export type MirteloReelRecord = {
  /** Of its order. */
  id: number | string
  /** Its address. */
  file: string
}

/** A finished show reel on this device. */
export type MirteloGalleryEntry = {
  name: string
  path: string
  /** Of its order; missing when that isn't known. */
  id?: number | string
}

/** A look that reels can have, as the event's backend lists it. */
export type MirteloTemplateRecord = {
  name: string
  /** The address of its preview, a film. */
  thumb: string
  id: number | string
  id_gallery?: number | string | null
  /** JSON: what it asks the operator for. */
  options: string
}

/** A look whose preview is on this device. */
export type MirteloTemplate = Omit<MirteloTemplateRecord, 'thumb'> & {
  /** Of the preview. */
  path: string
  key: number | string
}
