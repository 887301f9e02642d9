import { choice, type Edit, missing, set } from '../../settings/page/editors.ts'
import { RowsPage } from '../../settings/page/RowsPage.tsx'
import type { PageProps } from '../../settings/registry.ts'

/** Without an event's settings tree the page has these rows. */
const withoutTree = [
  'countdown_video',
  'countdown_photos',
  'gif_inbetween_time',
  'beep_sounds',
  'retake_photo_video',
  'liveview_bg',
  'screen_flash',
]

/** The lock can be ended here, but not set yet: that takes a code that its keypad asks for. */
const lock: Edit = (row, value, now) => (value && row.option === 'toggle' ? set(row, false) : missing(row, value, now))

const edits = {
  use_overlay_from_function: choice({ save: (row, value) => set(row, value.toLowerCase()) }),
  idle_lock_screen: lock,
  idle_lock_screen_pin: lock,
  idle_lock_screen_start_time: lock,
}

/** How a session runs: countdowns, sounds, retakes and what the live picture shows. */
export const SessionSettings = (props: PageProps) => <RowsPage {...props} edits={edits} withoutTree={withoutTree} />
