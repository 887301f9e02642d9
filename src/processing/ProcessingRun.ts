import { navigate, reset } from '../app/navigation.ts'
import { getFilePathForSharing, getGalleryUrl } from '../core/addresses.ts'
import { sendLogEvent } from '../core/analytics.ts'
import { now, Run } from '../core/clock.ts'
import { debugLog } from '../core/debugLog.ts'
import { KalvionSessionType } from '../core/enums.ts'
import { createListeners } from '../core/listeners.ts'
import { createFileName } from '../core/media/mediaNames.ts'
import { readPreferences } from '../core/preferences.ts'
import { updateStats } from '../event/statistics.ts'
import type { Message } from '../i18n/i18n.ts'
import { externalCache, remove } from '../platform/files.ts'
import { notBuilt } from '../platform/notBuilt.ts'
import { forgetResult, noteResult } from '../queue/results.ts'
import { openVideoEffects } from '../video/openVideoEffects.ts'
import { compose } from './compose.ts'
import { chooseAudience, chooseFlow, hasBackground } from './flows.ts'
import type { Photo } from './layers.ts'
import { discardResult, getMediaPath, keepOriginals, processPhoto } from './outputFiles.ts'
import type { ProcessParams } from './params.ts'

export type ProcessingState = {
  stage:
    | 'working'
    /** The guest reads that it did not work, or has left before it was done. The photos stay on the device. */
    | 'failed'
    /** The guest wants no result: nothing of it stays. */
    | 'stopped'
    | 'finished'
  status: Message
}

/** For photos: a device that never answers must not keep the guests waiting. */
const LONGEST_COMPOSITION = 30_000

let lastId = 0

/** Makes one guest's result. Once it has ended, nothing that answers late changes what the next guest sees. */
export class ProcessingRun extends Run {
  readonly id = ++lastId
  readonly params: ProcessParams
  private state: ProcessingState = { stage: 'working', status: 'PROCESS_MEDIA' }
  private readonly changes = createListeners()
  private readonly begun = now()

  constructor(params: ProcessParams) {
    super()
    this.params = params
  }

  getState = () => this.state
  onChange = this.changes.add

  private get isPreview() {
    return !!this.params.recordFromSettings || !!this.params.previewEffect
  }

  private get isStopped() {
    return this.state.stage === 'stopped'
  }

  private endAs(stage: ProcessingState['stage']) {
    if (this.state.stage !== 'working') return false
    this.state = { ...this.state, stage }
    super.cancel()
    this.changes.tell()
    return true
  }

  /** Its screen is gone. */
  cancel() {
    this.endAs('failed')
  }

  async start() {
    sendLogEvent('processing_start')
    const { fileArray, sessionType } = this.params
    const preferences = readPreferences()
    const { beautifier, glam } = preferences.selectedPhotoFilters
    const flow = chooseFlow(this.params, preferences)
    const canCompose = sessionType === KalvionSessionType.photo && flow !== 'goproPhotos'
    const isBuilt = canCompose && flow === 'photos' && beautifier == null && glam == null
    if (!isBuilt) notBuilt(`Processing ${sessionType} as ${flow}`)
    // A step that fails before the composition leaves the photos as they were.
    if (!canCompose) return this.fail('there is no way to a result')
    this.wait(LONGEST_COMPOSITION).then((late) => late && this.fail('it takes too long'))
    // Templates come from outside: whatever one of them does to the drawing, the guest gets a way back.
    await this.composePhotos(fileArray as readonly Photo[]).catch((error) => {
      debugLog(`Processing photo : Couldn't create snapshot of view - Error: ${error}`)
      this.fail('the picture is missing')
    })
  }

  private async composePhotos(photos: readonly Photo[]) {
    const { template, sessionType, overlayURL, backgroundURL, isMosaic } = this.params
    if (!template?.photos?.length || !photos?.length) return this.fail('the template or the session has no photos')
    if (isMosaic) notBuilt('The tile for the mosaic')
    const preferences = readPreferences()
    const fileName = createFileName(preferences.sessionID ?? 0, sessionType, template)
    const paths = photos.map(({ path }) => path)
    const originals = hasBackground(preferences) ? undefined : keepOriginals(fileName, paths)
    const links = template.positionQR?.length
      ? { file: getFilePathForSharing(fileName), gallery: await getGalleryUrl() }
      : undefined

    const mediaPath = getMediaPath(fileName)
    // Before there is a picture: if the booth dies as soon as it is there, the next start puts it online.
    const noted = noteResult({ mediaPath, sessionType })
    const finished = await compose(
      { purpose: 'picture', template, sessionType, photos, overlayURL, backgroundURL, links },
      preferences,
    )
    await noted
    const kept =
      finished && !this.isStopped && (await processPhoto(finished.picture, finished.isStrip, template, fileName))
    await originals
    if (this.isStopped || !kept) forgetResult(mediaPath)
    if (this.isStopped) await discardResult(fileName)
    else if (!kept) return this.fail('the picture is missing')
    for (const path of paths) if (path.includes(externalCache)) remove(path)
    if (kept) this.finish(mediaPath)
  }

  private finish(mediaPath: string) {
    if (!this.endAs('finished')) return
    debugLog(`Finished ${mediaPath} in ${Math.round(now() - this.begun)} ms`)
    const audience = chooseAudience(readPreferences())
    if (audience !== 'sharingPage') notBuilt(`A result for ${audience}`)
    sendLogEvent('processing_finished')
    navigate('SharingPage', { mediaPath, fromProcessPage: true, sessionType: this.params.sessionType })
  }

  private fail(reason: string) {
    if (this.endAs('failed')) debugLog(`Processing ${this.params.sessionType} failed: ${reason}`)
  }

  /** The guest doesn't want to wait, or wants no result. */
  stopProcessing() {
    if (!this.endAs('stopped')) return
    updateStats(null, 'Cancel')
    this.leave()
  }

  /** Back to where the guest or the operator came from. */
  leave() {
    if (this.isPreview) openVideoEffects()
    else reset('Main')
  }
}
