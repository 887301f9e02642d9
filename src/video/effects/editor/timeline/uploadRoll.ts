import { date } from '../../../../core/clock.ts'
import { MIME } from '../../../../core/enums.ts'
import { uploadAssets } from '../../../../event/uploads/fileSettings.ts'
import { placeFiles } from '../../../../event/uploads/placeFiles.ts'
import type { PickedFile } from '../../../../platform/filePicker.ts'

/** Stores a clip that comes before or after the films of a session type. */
export async function uploadRoll(key: string, { uri, name }: PickedFile) {
  const type = name.endsWith('.mov') ? MIME.MOV : MIME.MP4
  const assets = await placeFiles([{ key, type, file: { uri, name: `${date().getTime()}${name}` } }])
  return uploadAssets(assets, { onlyVisible: true })
}
