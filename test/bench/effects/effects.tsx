// The editor of a photo effect, whose picture follows the slider, and a slider alone.
import { useState } from 'react'
import { createRoot } from 'react-dom/client'
import { defaultPreferences, updatePreferences } from '../../../src/core/preferences.ts'
import { openStore } from '../../../src/core/store.ts'
import { connect } from '../../../src/platform/host.ts'
import { PhotoEffectsSub } from '../../../src/processing/photo/effects/PhotoEffectsSub.tsx'
import { followWindow } from '../../../src/ui/layout.ts'
import { RangeSlider } from '../../../src/ui/slider/RangeSlider.tsx'
import type { Range } from '../../../src/ui/slider/rules.ts'
import '../../../src/ui/look/base.css'

declare global {
  function show(what: 'effects' | 'slider'): void
}

connect()
await openStore()
updatePreferences({ ...defaultPreferences, eventID: 1 })
followWindow()

function Slider() {
  const [value, setValue] = useState<Range>([0.5, 1])
  return <RangeSlider label="Hue" singleSlider value={value} setValueChanges={setValue} setValue={setValue} />
}

const root = createRoot(document.body)
globalThis.show = (what) =>
  root.render(what === 'slider' ? <Slider /> : <PhotoEffectsSub pageKey="pe_photo_effects" pageTitle="" />)
