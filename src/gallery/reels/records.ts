import type { TemplateFormat } from '../../ui/page/TemplateFormats.tsx'

export type { TemplateFormat }

/** A show reel that has been ordered, as the event's backend lists it once its work on it has ended. */
export type MirteloReelRecord = {
  /** Of its order. */
  id: number | string
  /** The film's address. */
  file: string
  /** In place of a film that can't be made. */
  state?: 'failed'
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

/** An order that the backend has taken. */
export type MirteloUploadResult = {
  status: 200
  reelID?: number | string
}

/** By the number that begins the last word of their names: "Party 2.mp4" comes before "Party 10.mp4". Others come last. */
export const sortArray = <Entry extends { name: string }>(list: Entry[]) =>
  list.sort((one, other) => numberOf(one) - numberOf(other))

function numberOf({ name }: { name: string }) {
  const number = Number.parseInt(name.trim().split(/\s+/).at(-1) ?? '', 10)
  return Number.isNaN(number) ? Number.MAX_SAFE_INTEGER : number
}
