import type { TemplateDesign } from '../../core/records.ts'
import { isEmptyTransparentPNG } from '../../platform/pictures.ts'
import { getCaptionsFromTemplate } from '../captions.ts'

export type OverlayDetail = {
  /** What lies over the photos and behind them. A frame that shows nothing counts as none. */
  overlay?: string
  background?: string
  is4k: boolean
  hasCaptions: boolean
}

/** What is known of templates, by the paths of their previews. */
export async function getOverlayDetails(designs: readonly (TemplateDesign | undefined)[] = [], ofPhotos: boolean) {
  const details = new Map<string, OverlayDetail>()
  for (const { overlays, previews, backgroundURL, positioning, is4k } of designs.flatMap((design) => design ?? [])) {
    // One after another: a picture takes ten megabytes while it is looked through.
    for (const [position, preview] of previews.entries()) {
      const overlay = ofPhotos && overlays[position]
      details.set(preview, {
        overlay: overlay && !(await isEmptyTransparentPNG(overlay)) ? overlay : undefined,
        background: (ofPhotos && backgroundURL?.[position]) || undefined,
        is4k: !ofPhotos && !!is4k?.[position],
        hasCaptions: ofPhotos && (await getCaptionsFromTemplate(positioning?.[position])),
      })
    }
  }
  return details
}
