import type { CSSProperties, ReactNode } from 'react'
import { readPreferences } from '../../core/preferences.ts'
import type { TemplateLayout } from '../../core/records.ts'
import { LayersView } from '../../processing/photo/LayersView.tsx'
import { canvasSize, layers } from '../../processing/photo/layers.ts'
import type { OverlayListEntry } from './getOverlays.ts'
import css from './OverlaySelectorOverlay.module.css'

type Props = {
  entry: OverlayListEntry
  /** Path of a photo of the guests. */
  photo?: string
  className?: string
  children: ReactNode
}

/** Stand-ins for the photo, which may not be taken yet. Slots of AI templates ask for one of the two. */
const guests = [{ path: 'guests', original: true }, { path: 'guests' }]

/** The picture that a design makes of the guests: the same layers, in the same places. */
export function Thumbnail({ entry, photo, className = '', children }: Props) {
  const { type: sessionType, shownURL: overlayURL, bg: backgroundURL } = entry
  const template = toThumbnail(entry.template)
  const { width, height } = canvasSize(template)
  const composition = { purpose: 'picture', template, sessionType, photos: guests, overlayURL, backgroundURL } as const
  // Until there is a photo, its place is as empty as on paper.
  const pictures = layers(composition, readPreferences()).flatMap((layer) =>
    layer.kind === 'picture' && layer.isPhoto ? (photo ? { ...layer, path: photo } : []) : layer,
  )
  return (
    <span className={`${css.frame} ${className}`} style={{ '--shape': width / height } as CSSProperties}>
      <LayersView width={width} height={height} layers={pictures} />
      {children}
    </span>
  )
}

/** One strip of a sheet, and for videos, which have no places for photos, all of the picture. */
function toThumbnail(template: TemplateLayout): TemplateLayout {
  const { width, height, photos, customTemplate, isStripChecked } = template
  const whole = { width, height, centerX: 0, centerY: 0 }
  return {
    ...template,
    customTemplate: customTemplate || isStripChecked,
    photos: photos.length > 0 ? photos : [whole],
  }
}
