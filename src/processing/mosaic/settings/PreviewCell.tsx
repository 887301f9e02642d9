import { useMemo } from 'react'
import { useFromPreferences, usePreferences } from '../../../core/preferences.ts'
import { readCells } from '../../../event/mosaicCells.ts'
import { assetPath } from '../../../platform/files.ts'
import type { PageProps } from '../../../settings/registry.ts'
import { SettingsHeader } from '../../../ui/header/SettingsHeader.tsx'
import { useScreenSize } from '../../../ui/useScreenSize.ts'
import { LayersView } from '../../photo/LayersView.tsx'
import type { Layer } from '../../photo/layers.ts'
import { chooseCell } from '../tile.ts'
import { drawMarking } from '../tileLayers.ts'
import css from './PreviewCell.module.css'

const example = assetPath('img/mosaic_photo_example.png')
/** The picture's width by its height. */
const SHAPE = 73 / 107
/** The height that the size of the marking is meant for. */
const USUAL_HEIGHT = 321

/** An example of a photo on the mosaic's wall, with the mark that tells where it belongs. */
export function PreviewCell({ pageTitle, pageSubtitle }: PageProps) {
  const { preferences } = usePreferences()
  const cells = useFromPreferences(readCells)
  const cell = useMemo(() => chooseCell(cells) ?? { column: 0, row: 0 }, [cells])
  const height = useScreenSize().height / 2
  const canvas = { width: height * SHAPE, height }

  const layers: Layer[] = [{ kind: 'picture', path: example, box: { left: 0, top: 0, ...canvas }, fit: 'stretch' }]
  // The photos have none either when it has no size.
  if (preferences?.mosaicMarkingPhotoTextSize && cells.length) {
    const size = ((14 + 2 * preferences.mosaicMarkingPhotoTextSize) * height) / USUAL_HEIGHT
    layers.push(drawMarking(cell, canvas, 10, size, preferences))
  }
  return (
    <main className={css.page}>
      <SettingsHeader title={pageTitle} subtitle={pageSubtitle} enableBack />
      <div className={css.photo}>
        <LayersView {...canvas} layers={layers} />
      </div>
    </main>
  )
}
