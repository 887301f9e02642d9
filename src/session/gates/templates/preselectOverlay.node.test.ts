import { expect, test } from 'vitest'
import type { KalvionSessionType } from '../../../core/enums.ts'
import { defaultPreferences, type Preferences } from '../../../core/preferences.ts'
import type { TemplateDesign } from '../../../core/records.ts'
import { externalFiles } from '../../../platform/files.ts'
import { preselectOverlay } from './preselectOverlay.ts'

const design = (...names: string[]): TemplateDesign => ({
  overlays: names.map((name) => `/${name}.png`),
  previews: [],
  positioning: [],
  backgroundURL: [],
  templateID: [],
})

/** A mosaic that waits for photos of this template. */
const mosaic = (id: number) => ({
  photoTemplateDesign: { ...design('a'), templateID: [7] },
  mosaicLayoutEnablePhoto: true,
  mosaicLayoutArtworkFile: 'a',
  mosaicLayoutOverlay: JSON.stringify({ id }),
  mosaicExportData: '[{"column":1,"row":1,"value":null}]',
})

test.each<{ what: string; set: Partial<Preferences>; type?: KalvionSessionType; chosen: object }>([
  {
    what: 'the only frame',
    set: { photoTemplateDesign: design('a') },
    chosen: { templateIndex: 0, overlayURL: 'file:///a.png' },
  },
  {
    what: 'a frame in the folder of its event',
    set: {
      eventToken: null,
      folderName: 'party',
      photoTemplateDesign: { ...design(), overlays: ['a.png'] },
    },
    chosen: { overlayURL: `file://${externalFiles}/event/party/a.png` },
  },
  {
    what: 'nothing of several',
    set: { photoTemplateDesign: design('a', 'b') },
    chosen: { overlayChoicePending: true },
  },
  {
    what: 'nothing of several sheets',
    type: 'animatedvideogif',
    set: { photoBurstPhotoTemplateDesign: design('a', 'b') },
    chosen: { overlayChoicePending: true },
  },
  {
    what: 'frame and sheet',
    type: 'animatedvideogif',
    set: { photoBurstVideoTemplateDesign: design('a'), photoBurstPhotoTemplateDesign: design('b') },
    chosen: { overlayURL: 'file:///a.png', overlayURLPrintableGif: 'file:///b.png', printableGifIndex: 0 },
  },
  {
    what: 'a tile of the mosaic',
    set: mosaic(7),
    chosen: { isMosaic: true },
  },
  {
    what: 'no tile when the template of the mosaic has been removed',
    set: mosaic(6),
    chosen: { templateIndex: 0, isMosaic: false },
  },
])('an event settles $what', ({ set, type = 'photo', chosen }) => {
  expect(preselectOverlay({ ...defaultPreferences, eventToken: 'event', ...set }, type)).toMatchObject(chosen)
})
