// The mirror booth's themes and its voices. Each comes with the booth as an archive.
import { archiveOf, isUnpacked, listPack, type PackFolder, unzipPack } from '../../core/internet/packs.ts'
import { joinable } from '../../core/joinable.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { copyAsset } from '../../platform/files.ts'
import { mirrorAudios, mirrorThemes } from './paths.ts'

const themes: PackFolder = { title: 'Mirror Booth - themes', folder: mirrorThemes }
const voices: PackFolder = { title: 'Mirror Booth - audios', folder: mirrorAudios }
const choose = (audios?: boolean) => (audios ? voices : themes)

export const unzipMirrorBoothFiles = (audios?: boolean) => unzipPack(choose(audios))

const install = (asset: string, audios: boolean) =>
  joinable(async () => {
    const pack = choose(audios)
    const copied = await copyAsset(asset, archiveOf(pack))
    if (!copied.ok) {
      debugLog(`${pack.title} error - ${copied.reason}`)
      return false
    }
    const unpacked = await unzipMirrorBoothFiles(audios)
    debugLog(`${pack.title} - Copy success`)
    return unpacked
  })

const installThemes = install('mirrorBooth/themes.zip', false)
const installVoices = install('mirrorBooth/audios.zip', true)

/** Unpacks them, over those that are there. Whoever asks meanwhile gets the same answer. */
export const downloadMirrorBoothFiles = (audios?: boolean) => (audios ? installVoices() : installThemes())

export const getMirrorBoothFiles = (audios?: boolean) => listPack(choose(audios))

export const checkIfMirrorBoothAssetsExist = async (audios?: boolean) =>
  (await isUnpacked(choose(audios))) && (await getMirrorBoothFiles(audios)).length > 0

/** For pages that show themes, also on a booth that has never been a mirror. Answers false when there are none. */
export const bringMirrorThemes = joinable(async () => (await checkIfMirrorBoothAssetsExist()) || installThemes())
