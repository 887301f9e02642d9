// The folders in which the booth works, below `externalFiles`.
import { debugLog } from '../core/log/debugLog.ts'
import { exists, externalFiles, makeFolder, remove } from '../platform/files.ts'

export const AppFolderLayout = [
  'event',
  'rendered',
  'config',
  'originals',
  'gallery',
  'gallery/thumbnails',
  'debugLogs',
  'print-strips',
  'music',
  'drovana',
  'animations',
  'custom-ai-scenes',
  'custom-ai-pro',
  'overlays',
  'waveform',
  'background-gallery',
  'presets',
  'preview',
  'menu-icons',
  'resources',
  'mirrorbooth',
  'mirrorbooth/themes',
  'mirrorbooth/audios',
  'experiencebooth',
  'mirtelo/gallery',
  'mirtelo/templates/portrait',
  'mirtelo/templates/landscape',
  'mirtelo/templates/square',
] as const

/** What belongs to one event and goes with it. */
export const EventFolders = [
  'event',
  'rendered',
  'config',
  'originals',
  'gallery',
  'gallery/thumbnails',
  'print-strips',
  'drovana',
  'custom-ai-scenes',
  'custom-ai-pro',
  'overlays',
  'waveform',
  'preview',
  'resources',
  'mirtelo/gallery',
  'mirtelo/templates',
] as const

/** Makes the folders that are missing. Nobody needs to wait for it: whoever writes a file makes its folder too. */
export async function createAppFolders() {
  await Promise.all(
    AppFolderLayout.map(async (folder) => {
      const path = `${externalFiles}/${folder}`
      if (await exists(path)) return
      const made = await makeFolder(path)
      debugLog(made.ok ? `Created folder ${folder}` : `Error creating the folder ${folder}`)
    }),
  )
}

/** Removes what belongs to the event, or only its configuration. */
export async function clearUserFolders(onlyEventAndConfig = false) {
  for (const folder of onlyEventAndConfig ? ['event', 'config'] : EventFolders) {
    const removed = await remove(`${externalFiles}/${folder}`)
    debugLog(removed.ok ? `Deleted folder ${folder}` : `Error deleting the folder event: ${removed.reason}`)
  }
  createAppFolders()
}
