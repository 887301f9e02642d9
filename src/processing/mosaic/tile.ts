// The photos that fill the mosaic. Each is made for one cell of the wall, and fits no other.
import { ofDevice, sleep } from '../../core/clock.ts'
import { KalvionSessionType } from '../../core/enums.ts'
import { getGuestFolder } from '../../core/guest.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { createFileName } from '../../core/media/mediaNames.ts'
import { readPreferences } from '../../core/preferences.ts'
import type { TemplateLayout } from '../../core/records.ts'
import { random } from '../../core/values/random.ts'
import { getGrid, isFree, type MosaicCell, readCells } from '../../event/mosaicCells.ts'
import { remove } from '../../platform/files.ts'
import { forgetResult, noteResult, queueResult } from '../../queue/results.ts'
import { removeBackground } from '../background/removeBackground.ts'
import type { Job } from '../job.ts'
import { draw } from '../photo/draw.ts'
import { canvasSize, isSingleStrip, type Layer, layers, type Photo, stripPlaces } from '../photo/layers.ts'
import { getMediaPath, processPhoto } from '../photo/outputFiles.ts'
import { artworkLayer, markingLayer } from './tileLayers.ts'

type Asked = { photos: readonly Photo[]; template: TemplateLayout; backgroundURL?: string | null }
/** Its cell has its name already. */
type Tile = { picture: HTMLCanvasElement; name: string; cell: MosaicCell }

/** Fills a free cell of the wall outside of a session. False when there is none, or the photos can't be drawn. */
export async function addTile(photos: readonly Photo[], template: TemplateLayout): Promise<boolean> {
  // Who fills a whole wall would leave hundreds of files on the way.
  const folder = `${getGuestFolder()}/tile`
  const tile = await tryTile({ photos, template }, { preferences: readPreferences(), folder })
  remove(folder)
  if (!tile) return false
  const mediaPath = getMediaPath(tile.name)
  const result = { mediaPath, sessionType: KalvionSessionType.mosaic, mosaicPosition: tile.cell }
  await noteResult(result)
  const isKept = await processPhoto(tile.picture, false, template, tile.name)
  if (isKept) await queueResult(result)
  else forgetResult(mediaPath)
  return isKept
}

/** The guests' picture doesn't wait longer for its tile. */
const TILE_LIMIT = 20_000

/** Adds a tile to a session's result. The wall may be full by now: then there is none. */
export async function makeTile(photos: readonly Photo[], job: Job) {
  const { params, signal, add, allow } = job
  if (signal.aborted) return
  // As long again for the picture itself.
  allow(2 * TILE_LIMIT)
  const tile = await Promise.race([tryTile({ ...params, photos }, job), sleep(ofDevice(TILE_LIMIT))])
  if (!tile || signal.aborted) return
  await add({ mosaicPath: getMediaPath(tile.name), mosaicPosition: tile.cell })
  const isKept = await processPhoto(tile.picture, false, params.template, tile.name)
  if (!isKept) await add({ mosaicPath: undefined, mosaicPosition: undefined })
}

/** Templates, settings and cells come from outside: whatever they do, there is just no tile. */
const tryTile = (...given: Parameters<typeof drawTile>) =>
  drawTile(...given).catch((error) => debugLog(`Processing mosaic failed: ${error}`))

async function drawTile(
  { photos, template, backgroundURL }: Asked,
  place: Pick<Job, 'preferences' | 'folder'>,
): Promise<Tile | undefined> {
  const { preferences, folder } = place
  // As it is now: another booth may have filled cells since the session began.
  const cells = readCells(readPreferences())
  const free = chooseCell(cells)
  if (!free || !photos.length || !template.photos.length) {
    debugLog(`Processing mosaic: ${free ? 'nothing to draw' : 'no free cell'}`)
    return undefined
  }
  const name = createFileName(preferences.sessionID ?? 0, KalvionSessionType.mosaic)
  const cell = { ...free, value: name }
  const [shown, artwork] = await Promise.all([
    preferences.mosaicLayoutBgRemoval ? cutOut(photos, template, place) : photos,
    artworkLayer(cell, getGrid(cells), template, preferences, folder),
  ])
  const composition = { purpose: 'tile', template, sessionType: 'photo', photos: shown, backgroundURL } as const
  const drawn = layers(composition, preferences)
  const isStrip = isSingleStrip(template, preferences)
  const size = isStrip ? template : canvasSize(template)
  const marking = markingLayer(cell, size, preferences)
  const picture = await draw(size, [
    ...(isStrip
      ? stripPlaces(template).flatMap(({ left, top }) => drawn.map((layer) => move(layer, left, top)))
      : drawn),
    ...(artwork ? [artwork] : []),
    ...(marking ? [marking] : []),
  ])
  return picture && { picture, name, cell }
}

/** The first free cell from a random one on. */
export function chooseCell(cells: readonly MosaicCell[]) {
  const start = Math.round(random() * cells.length)
  return [...cells.slice(start), ...cells.slice(0, start)].find(isFree)
}

/** The guests without what is behind them, for the artwork to show. One that can't be cut out stays as it is. */
async function cutOut(photos: readonly Photo[], template: TemplateLayout, place: Pick<Job, 'preferences' | 'folder'>) {
  const guests: Photo[] = []
  for (const [index, photo] of photos.entries()) {
    const path = await removeBackground(photos, index, template, place, { isMosaic: true })
    guests.push(path ? { ...photo, path } : photo)
  }
  return guests
}

const move = (layer: Layer, left: number, top: number): Layer => ({
  ...layer,
  box: { ...layer.box, left: layer.box.left + left, top: layer.box.top + top },
})
