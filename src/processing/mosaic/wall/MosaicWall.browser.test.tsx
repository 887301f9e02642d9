/*
 * Mounts the wall in a real browser and reads colours back from its canvas while the preferences
 * change underneath. The steps build on each other: each starts from the wall the previous one
 * left.
 */
import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { defaultPreferences, setPreferences, updatePreferences } from '../../../core/preferences.ts'
import { externalFiles, put } from '../../../platform/files.ts'
import { colorAt } from '../../../test/colors.ts'
import { MosaicWall } from './MosaicWall.tsx'

const toRecord = (...values: (string | null)[]) =>
  JSON.stringify(values.map((value, index) => ({ column: index + 1, row: 1, value })))

/**
 * The record says red.jpg, but the wall looks for the thumbnail's name, which ends in .png.
 */
async function paint(name: string, color: string) {
  const canvas = new OffscreenCanvas(40, 60)
  const pen = canvas.getContext('2d') as OffscreenCanvasRenderingContext2D
  pen.fillStyle = color
  pen.fillRect(0, 0, 40, 60)
  await put(`${externalFiles}/gallery/thumbnails/${name}.png`, await canvas.convertToBlob())
}

test('tiles appear as the wall fills, and go when it is reset', async () => {
  await Promise.all([paint('red', '#f00'), paint('green', '#0f0')])
  setPreferences({
    ...defaultPreferences,
    mosaicExportData: toRecord('red.jpg', null, 'gone.jpg'),
    mosaicLayoutOverlay: '{"id":7,"width":400,"height":600}',
  })
  const { container, rerender } = await render(<MosaicWall kind="export" width={300} height={1000} />)
  /** In the middle of each cell. */
  const shown = () => {
    const canvas = container.querySelector('canvas')
    // The canvas is measured in its own pixels, so a third of its width is one cell at any device
    // pixel ratio.
    const cell = (canvas?.width ?? 0) / 3
    return (
      canvas &&
      [0.5, 1.5, 2.5].map((cells) =>
        colorAt(canvas, cells * cell, cell)
          .map(Math.round)
          .join(),
      )
    )
  }
  const [red, green, nothing] = ['255,0,0', '0,255,0', '0,0,0']
  await expect.poll(shown).toEqual([red, nothing, nothing])

  updatePreferences({ mosaicExportData: toRecord('red.jpg', 'green.jpg', null) })
  await expect.poll(shown).toEqual([red, green, nothing])
  // A record cut off halfway can't be measured, so the last readable one stays. The new width
  // mounts a fresh canvas, which has to draw both tiles again from it.
  updatePreferences({ mosaicExportData: '[{"column' })
  await rerender(<MosaicWall kind="export" width={150} height={1000} />)
  await expect.poll(shown).toEqual([red, green, nothing])
  updatePreferences({ mosaicExportData: toRecord(null, 'green.jpg', null) })
  await expect.poll(shown).toEqual([nothing, green, nothing])
  // Unlike an unreadable record, a missing one takes the wall away.
  updatePreferences({ mosaicExportData: null })
  await expect.poll(shown).toBeNull()
})
