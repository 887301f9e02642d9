/*
 * Follows the wall's settings in the preferences, keeps the last ones that could be measured, and
 * scales the wall into the given room. Three layers of the same size lie on each other: the
 * ground, the tiles on a canvas of their own, and the cover.
 */
import { memo, useState } from 'react'
import type { Size } from '../../../core/media/boxes.ts'
import { thumbnailName } from '../../../core/media/fileTypes.ts'
import { useFromPreferences } from '../../../core/preferences.ts'
import { externalFiles } from '../../../platform/files.ts'
import { LayersView } from '../../photo/LayersView.tsx'
import css from './MosaicWall.module.css'
import { TilesView } from './TilesView.tsx'
import { cover, ground, measureWall, pickWallSettings, tiles, type WallKind } from './wallLayers.ts'

const findPicture = (name: string) => `${externalFiles}/gallery/thumbnails/${thumbnailName(name)}`

/** The mosaic's wall alone, as large as the given size allows. */
export const MosaicWall = memo(function MosaicWall({ kind, ...room }: Size & { kind: WallKind }) {
  const latest = useFromPreferences(pickWallSettings)
  const [settings, setSettings] = useState(latest)
  // What can't be read leaves the wall as it was. Without any record, the event is over.
  if (latest !== settings && (measureWall(latest) || !latest.mosaicExportData)) setSettings(latest)
  const wall = measureWall(settings)
  // The tighter side decides: a wall of 1200 by 600 in a room of 300 by 1000 gets 0.25.
  const scale = wall ? Math.min(room.width / wall.width, room.height / wall.height) : 0
  if (!wall || scale <= 0) return null
  const drawing = { kind, wall, scale, findPicture }
  // This size is also the key of the tiles, so another size mounts a new canvas with nothing noted
  // as drawn.
  const size = { width: Math.round(wall.width * scale), height: Math.round(wall.height * scale) }
  return (
    <div className={css.wall} style={size}>
      <LayersView {...size} layers={ground(drawing)} />
      <TilesView key={Object.values(size).join()} {...size} layers={tiles(drawing)} />
      <LayersView {...size} layers={cover(drawing)} />
    </div>
  )
})
