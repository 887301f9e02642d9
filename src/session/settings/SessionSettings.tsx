import { useState } from 'react'
import { choice, type Edits, getChoices, set } from '../../settings/page/editors.ts'
import { RowsPage } from '../../settings/page/RowsPage.tsx'
import type { PageProps } from '../../settings/registry.ts'
import { IdleLock } from './IdleLock.tsx'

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

/** Stored in small letters, however the event writes its choices. The first one stands there until one is stored. */
const overlay = choice({
  sheet(row, { useOverlayFromFunction }) {
    const choices = getChoices(row)
    const stored = choices.find(({ value }) => value.toLowerCase() === useOverlayFromFunction)
    return { value: (stored ?? choices[0])?.value }
  },
  save: (row, value) => set(row, value.toLowerCase()),
})

/** How a session runs: countdowns, sounds, retakes and what the live picture shows. It sets the idle lock too. */
export function SessionSettings(props: PageProps) {
  const [setsLock, setSetsLock] = useState(false)
  const setLock = () => setSetsLock(true)
  const edits: Edits = {
    use_overlay_from_function: overlay,
    idle_lock_screen: (row, value) => (value ? set(row, false) : setLock),
    idle_lock_screen_pin: () => setLock,
    idle_lock_screen_start_time: () => setLock,
  }
  return (
    <IdleLock show={setsLock} onClose={() => setSetsLock(false)}>
      <RowsPage {...props} edits={edits} withoutTree={withoutTree} />
    </IdleLock>
  )
}
