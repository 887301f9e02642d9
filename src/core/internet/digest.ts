import { md5 } from '../../platform/digest.ts'
import { debugLog } from '../log/debugLog.ts'

/** The MD5 digest of a text, in hexadecimal digits; "Error" when there is none. */
export async function createMD5(text: string) {
  const digest = await md5(text)
  if (digest.ok) return digest.text
  debugLog(`Error creating the hash ${digest.reason}`)
  return 'Error'
}
