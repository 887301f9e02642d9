import type { CSSProperties, ReactNode } from 'react'
import { readPreferences } from '../../../core/preferences.ts'
import type { TemplateLayout } from '../../../core/records.ts'
import { fileAddress } from '../../../platform/files.ts'
import { canvasSize, layers, type PictureLayer } from '../../../processing/photo/layers.ts'
import type { OverlayListEntry } from './getOverlays.ts'
import css from './OverlaySelectorOverlay.module.css'

type Props = {
  entry: OverlayListEntry
  /** Path of a photo of the guests. */
  photo?: string
  /** Shows where that photo is still missing. */
  ground: string
  className?: string
  children: ReactNode
}

const fits = { cover: 'xMidYMid slice', contain: 'xMidYMid meet', stretch: 'none' }

/** Stand-ins for the photo, which may not be taken yet. Slots of AI templates ask for one of the two. */
const guests = [{ path: 'guests', original: true }, { path: 'guests' }]

/** The picture that a design makes of the guests: the same layers, in the same places. */
export function Thumbnail({ entry, photo, ground, className = '', children }: Props) {
  const { type: sessionType, shownURL: overlayURL, bg: backgroundURL } = entry
  const template = toThumbnail(entry.template)
  const { width, height } = canvasSize(template)
  const composition = { purpose: 'picture', template, sessionType, photos: guests, overlayURL, backgroundURL } as const
  const pictures = layers(composition, readPreferences()).filter((layer) => layer.kind === 'picture')
  return (
    <span className={`${css.frame} ${className}`} style={{ '--shape': width / height } as CSSProperties}>
      <svg viewBox={`0 0 ${width} ${height}`} aria-hidden="true">
        {pictures.map((layer, index) => (
          <Layer key={index} layer={layer} photo={photo} ground={ground} />
        ))}
      </svg>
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

type LayerProps = Pick<Props, 'photo' | 'ground'> & { layer: PictureLayer }

function Layer({ layer: { path, box, fit, isPhoto }, photo, ground }: LayerProps) {
  const { left: x, top: y, ...size } = box
  const place = { x, y, ...size, preserveAspectRatio: fits[fit] }
  if (!isPhoto) return <image href={fileAddress(path)} {...place} />
  return (
    <>
      <rect x={x} y={y} {...size} fill={ground} />
      {photo && <image key={photo} href={fileAddress(photo)} {...place} className={css.guests} />}
    </>
  )
}
