import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { assetFolder } from '../../host/paths.ts'

/** Answers with a picture of the repository's folder assets/. */
export const sendAsset = async (name: `${string}.png`) =>
  new Response(new Uint8Array(await readFile(join(assetFolder, name))), { headers: { 'content-type': 'image/png' } })
