// A long settings page and nothing else, which measures how quickly it stands and changes.
import { flushSync } from 'react-dom'
import { createRoot } from 'react-dom/client'
import {
  defaultPreferences,
  readPreferences,
  updatePreferences,
  usePreferences,
} from '../../../src/core/preferences.ts'
import { openStore } from '../../../src/core/store.ts'
import { buildNodes, defaultTree } from '../../../src/core/tree/defaultTree.ts'
import { getPageData } from '../../../src/core/tree/settingsTree.ts'
import { parseEventDataValue } from '../../../src/core/tree/settingValues.ts'
import { dataUploader } from '../../../src/event/sync/dataUploader.ts'
import { translateIfKey } from '../../../src/i18n/i18n.ts'
import { connect } from '../../../src/platform/host.ts'
import { PageSections } from '../../../src/settings/page/PageSections.tsx'
import { getPageSections } from '../../../src/settings/page/sections.ts'
import { getExistingKeys } from '../../../src/settings/rules/existingKeys.ts'
import '../../../src/ui/look/base.css'

declare global {
  /** Milliseconds until the page stands, until its markup does without React, and until a changed setting shows. */
  function measure(): Promise<{ page: number; markup: number; change: number }>
}

connect()
await openStore()
const eventData = buildNodes(defaultTree, translateIfKey, (node) => parseEventDataValue(node, true))
updatePreferences({ ...defaultPreferences, eventID: 1, eventData })

/** Together they have 60 rows. */
const keys = [
  'menu_sessions',
  'menu_video_functions',
  'menu_device_sharing_methods',
  'menu_app_branding',
  'menu_analytics',
]

function Page() {
  const { preferences } = usePreferences()
  const sections = keys.flatMap((key) =>
    getPageSections(getPageData(key, preferences?.eventData) ?? [], getExistingKeys(key)),
  )
  return <PageSections sectionBodies={sections} onPress={() => {}} />
}

globalThis.measure = async () => {
  const root = createRoot(document.body)
  const page = time(() => flushSync(() => root.render(<Page />)))
  const change = await timeChange()
  const { innerHTML } = document.body
  root.unmount()
  const markup = time(() => {
    document.body.innerHTML = innerHTML
  })
  document.body.replaceChildren()
  return { page, markup, change }
}

function time(draw: () => void) {
  const begun = performance.now()
  draw()
  // Has the browser lay it out.
  document.body.getBoundingClientRect()
  return performance.now() - begun
}

async function timeChange() {
  const before = document.body.innerHTML
  const begun = await nextFrame()
  dataUploader([{ key: 'beep_sounds', val: !readPreferences().beepSounds }])
  for (;;) {
    const frame = await nextFrame()
    if (document.body.innerHTML !== before) return frame - begun
  }
}

const nextFrame = () => new Promise<number>(requestAnimationFrame)
