import { exists } from '../../platform/files.ts'
import type { OwnFiles } from '../records.ts'
import { parseList } from '../values/json.ts'
import { pickOne } from '../values/random.ts'

/** The paths of what an operator uploaded for a screen; none while it is still on its way to the device. */
export function getOwnFiles(setting: OwnFiles | undefined): readonly string[] {
  const files = typeof setting === 'string' && setting.startsWith('[') ? parseList<string>(setting) : [setting].flat()
  return files.filter((file): file is string => typeof file === 'string' && file !== '' && !file.includes('"filename"'))
}

/** One of them, drawn anew each time. */
export const drawFile = (setting: OwnFiles | undefined) => pickOne(getOwnFiles(setting))

/** The first choice that is there, the best one first; empty without any. */
export async function findFile(choices: readonly OwnFiles[]) {
  for (const file of choices.map(drawFile)) if (file && (await exists(file))) return file
  return ''
}
