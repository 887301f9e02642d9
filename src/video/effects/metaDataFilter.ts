import { PARAM_METADATA } from '../../core/media/ffmpegArguments.ts'
import { deviceInfo } from '../../platform/device.ts'
import { type Bitrate, createArgs } from '../arguments.ts'

/** Writes into a film which booth has made it. */
export function metaDataFilter(input: string, output: string, bitrate: Bitrate) {
  const { release, brand, name, version, buildNumber } = deviceInfo
  const booth = `Platform: android, System version: ${release}, Brand: ${brand}, DeviceName: ${name}`
  const description = `description=${booth}, Build version: ${version} (${buildNumber})`
  return createArgs([input], [PARAM_METADATA, description], bitrate, output)
}
