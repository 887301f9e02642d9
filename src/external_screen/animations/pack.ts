// The television's own animations. They come with the booth as one archive.
import { archiveOf, isUnpacked, listPack, unzipPack } from '../../core/internet/packs.ts'
import { joinable } from '../../core/joinable.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { copyAsset } from '../../platform/files.ts'
import { animationFolder } from './slots.ts'

const pack = { title: 'External Screen animations', folder: animationFolder }

export const unzipTvAnimations = () => unzipPack(pack)

/** Unpacks them, over those that are there. Whoever asks meanwhile gets the same answer. */
export const downloadTvAnimations = joinable(async () => {
  const copied = await copyAsset('externalScreen/animations.zip', archiveOf(pack))
  if (!copied.ok) {
    debugLog(`External Screen - Animations error - ${copied.reason}`)
    return false
  }
  debugLog('External Screen - Animations - Copy success')
  return unzipTvAnimations()
})

export const getTvAnimationFiles = () => listPack(pack)

export const checkIfTvAnimationsExist = async () => (await isUnpacked(pack)) && (await getTvAnimationFiles()).length > 0
