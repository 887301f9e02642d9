/*
 * Builds the arguments of a run that writes the device and the app's build into a film's
 * description tag, with the streams copied rather than encoded again.
 */
import { PARAM_METADATA } from '../../core/media/ffmpegArguments.ts'
import { deviceInfo } from '../../platform/device.ts'
import { copyArgs } from '../arguments.ts'

/** Writes into a film which booth has made it. */
export function metaDataFilter(input: string, output: string) {
  const { release, brand, name, version, buildNumber } = deviceInfo
  const booth = `Platform: android, System version: ${release}, Brand: ${brand}, DeviceName: ${name}`
  const description = `description=${booth}, Build version: ${version} (${buildNumber})`
  return copyArgs(input, output, [PARAM_METADATA, description])
}
