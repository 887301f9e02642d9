/*
 * Shows an event's designs for one type of session as a grid of buttons and reports the one that
 * is pressed. The designs are read from the preferences together with their templates and
 * backgrounds, and a loader stands in until they are there. Each is drawn as an SVG in layers:
 * white, background, the guests' picture in each photo's place, and the frame on top. A design's
 * place in the grid is its position in the event's list, which onPress passes on.
 */
import { boxAround } from '../../../core/boxes.ts'
import type { KalvionSessionType } from '../../../core/enums.ts'
import { readPreferences } from '../../../core/preferences.ts'
import type { TemplateLayout } from '../../../core/records.ts'
import { sessionTypes } from '../../../core/sessionTypes.ts'
import { useAnswer } from '../../../core/useAnswer.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { fileAddress } from '../../../platform/files.ts'
import { Loader } from '../../../ui/Loader.tsx'
import { SettingsHeader } from '../../../ui/SettingsHeader.tsx'
import { getDesign, getEventFileURL, loadTemplateAndOverlay } from '../../templates.ts'
import css from './OverlaySelectorOverlay.module.css'

type Props = {
  /**
   * Selects the list of designs and the words of the title.
   */
  sessionType: KalvionSessionType
  /** Takes the design's position in the event's list, and the address of its frame. */
  onPress: (templateIndex: number, overlayURL: string) => void
  onClose: () => void
  /** A picture of the guests, who see themselves in each design. */
  previewFile: { path: string } | null
}

/** The event's designs for a session, for the guest to choose one. */
export function OverlaySelectorOverlay({ sessionType, onPress, onClose, previewFile }: Props) {
  const { t } = useTranslation()
  // Nothing until the designs are read, which shows the loader. An event without designs gives an
  // empty array and so an empty grid.
  const entries = useAnswer(readEntries, sessionType)
  const { templateNames } = sessionTypes[sessionType]
  // Keys that are translated one by one and joined by spaces, with the type's own names in the
  // middle.
  const title = ['SESSION_OVERLAY_SELECTOR_SELECT', ...templateNames, 'SESSION_OVERLAY_SELECTOR_OVERLAY'] as const
  return (
    <div className={css.page}>
      <SettingsHeader title={title.map(t).join(' ')} enableClose onClose={onClose} />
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

type OverlayListEntry = { path: string; template: TemplateLayout | null; bg: string | null }

function Design({ path, template, bg, photo }: OverlayListEntry & { photo?: string }) {
  // The button around it remains and can still be pressed.
  if (!template) return null
  // The template's size becomes the viewBox, so its places can be used without scaling. A template
  // of 600 by 900 gives "0 0 600 900".
  const { width, height, photos } = template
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

/** The designs with their templates. */
function readEntries(sessionType: KalvionSessionType): Promise<OverlayListEntry[]> {
  const preferences = readPreferences()
  // Without a design for this type the list is empty, not missing.
  const overlays = getDesign(preferences, sessionType)?.overlays ?? []
  // Loads the designs side by side but keeps their order, on which the index for onPress depends.
  // If one load rejects, the whole list does.
  return Promise.all(
    overlays.map(async (overlay, index) => {
      const { template, backgroundURL } = await loadTemplateAndOverlay(preferences, sessionType, index)
      return { path: getEventFileURL(preferences, overlay), template, bg: backgroundURL }
    }),
  )
}
