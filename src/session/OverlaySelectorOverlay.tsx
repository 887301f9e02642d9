/*
 * Lets a guest pick one of the event's designs. One effect loads every template of the session
 * type, and a loader stands in until all of them are there. Each design is then drawn as an SVG
 * with the guests' picture in its photo places, inside a button that hands back the design's index
 * and frame address.
 */
import { useEffect, useState } from 'react'
import { boxAround } from '../core/boxes.ts'
import { KalvionSessionType } from '../core/enums.ts'
import { readPreferences } from '../core/preferences.ts'
import type { TemplateLayout } from '../core/records.ts'
import { type TextKey, useTranslation } from '../i18n/i18n.ts'
import { fileAddress } from '../platform/files.ts'
import { Loader } from '../ui/Loader.tsx'
import { SettingsHeader } from '../ui/SettingsHeader.tsx'
import css from './OverlaySelectorOverlay.module.css'
import { getDesign, getEventFileURL, loadTemplateAndOverlay } from './templates.ts'

type Props = {
  sessionType: KalvionSessionType
  /** Takes the design's position in the event's list, and the address of its frame. */
  onPress: (templateIndex: number, overlayURL: string) => void
  onClose: () => void
  /** A picture of the guests, who see themselves in each design. */
  previewFile: { path: string } | null
}

/**
 * A type that is not listed here adds no word of its own to the title.
 */
const kinds: Partial<Record<KalvionSessionType, TextKey>> = {
  [KalvionSessionType.photo]: 'SETTING_OVERLAYS_PHOTO',
  [KalvionSessionType.photoAI]: 'SETTING_OVERLAYS_PHOTO_AI',
  [KalvionSessionType.video]: 'SETTING_OVERLAYS_VIDEO',
  [KalvionSessionType.slomo]: 'SETTING_OVERLAYS_SLOMO',
  [KalvionSessionType.boomerang]: 'SETTING_OVERLAYS_BOOMERANG',
  [KalvionSessionType.animatedVideoGif]: 'SETTING_OVERLAYS_ANIMATED_GIF',
}

/** The event's designs for a session, for the guest to choose one. */
export function OverlaySelectorOverlay({ sessionType, onPress, onClose, previewFile }: Props) {
  const { t } = useTranslation()
  const entries = useEntries(sessionType)
  const title = ['SESSION_OVERLAY_SELECTOR_SELECT', kinds[sessionType], 'SESSION_OVERLAY_SELECTOR_OVERLAY'] as const
  return (
    <div className={css.page}>
      <SettingsHeader title={title.map((key) => key && t(key)).join(' ')} enableClose onClose={onClose} />
      {entries ? (
        <div className={css.designs}>
          {entries.map((entry, index) => (
            <button
              key={entry.path}
              type="button"
              className={css.design}
              aria-label={String(index + 1)}
              onClick={() => onPress(index, entry.path)}
            >
              <Design {...entry} photo={previewFile?.path} />
            </button>
          ))}
        </div>
      ) : (
        <Loader />
      )}
    </div>
  )
}

/**
 * A null template leaves the button without a drawing, but the entry stays in the list, so the
 * indexes of the designs after it don't shift.
 */
type OverlayListEntry = { path: string; template: TemplateLayout | null; bg: string | null }

function Design({ path, template, bg, photo }: OverlayListEntry & { photo?: string }) {
  if (!template) return null
  const { width, height, photos } = template
  // The drawing uses the template's own units as its viewBox, so photo boxes need no scaling.
  // Later elements cover earlier ones: white, background, photos, and the frame last, so that it
  // lies over the edges of the photos.
  const whole = { width, height }
  return (
    <svg viewBox={`0 0 ${width} ${height}`} aria-hidden="true">
      <rect {...whole} fill="white" />
      {bg && <image href={fileAddress(bg)} {...whole} preserveAspectRatio="xMidYMid slice" />}
      {photo &&
        photos
          .map(boxAround)
          .map(({ left, top, ...size }) => (
            <image
              key={`${left} ${top}`}
              href={fileAddress(photo)}
              x={left}
              y={top}
              {...size}
              preserveAspectRatio="xMidYMid slice"
            />
          ))}
      <image href={fileAddress(path)} {...whole} />
    </svg>
  )
}

/** The designs with their templates; undefined until all are read. */
function useEntries(sessionType: KalvionSessionType) {
  const [entries, setEntries] = useState<OverlayListEntry[]>()
  useEffect(() => {
    // Cleared by the cleanup, so that a slow answer for an earlier session type can't replace the
    // entries of the present one.
    let current = true
    const preferences = readPreferences()
    // Without a design the list is empty, which ends the loader and shows no buttons.
    const overlays = getDesign(preferences, sessionType)?.overlays ?? []
    // Promise.all keeps the order of the overlays whichever loads first. The index given to
    // onPress relies on that.
    Promise.all(
      overlays.map(async (overlay, index) => {
        const { template, backgroundURL } = await loadTemplateAndOverlay(preferences, sessionType, index)
        return { path: getEventFileURL(preferences, overlay), template, bg: backgroundURL }
      }),
    ).then((found) => {
      if (current) setEntries(found)
    })
    return () => {
      current = false
    }
  }, [sessionType])
  return entries
}
