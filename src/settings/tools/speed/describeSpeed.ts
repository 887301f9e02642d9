import { t } from '../../../i18n/i18n.ts'
import type { SpeedTestResult } from './measureSpeed.ts'

/** Fifteen megabytes, in megabits. */
const VIDEO = 120
/** In megabits per second. Below it, sharing takes too long. */
const LOW = 15

/** What the operator reads about the connection. */
export function describeSpeed({ download, upload }: SpeedTestResult) {
  const { text, speed } = readSpeed(upload)
  return [
    `${t('SETTING_SESSION_NETWORK_DOWNLOAD_SPEED')}: ${readSpeed(download).text}`,
    `${t('SETTING_SESSION_NETWORK_UPLOAD_SPEED')}: ${text}`,
    ...(speed ? ['', t('SETTING_SESSION_NETWORK_TIME_UPLOAD_15'), describeTime(VIDEO / speed)] : []),
    ...(speed < LOW ? ['', t('SETTING_SESSION_NETWORK_LOW_SPEED')] : []),
  ].join('\n')
}

const describeTime = (seconds: number) => `${seconds.toFixed(1)} ${t('SETTING_SESSION_NETWORK_TIME_SECONDS')}`

/** The speed is in megabits per second, and `NaN` when the reading has another form. */
function readSpeed(reading: string) {
  const [, number, unit] = /^([\d.]+) ([kM]bps)$/.exec(reading) ?? []
  if (unit !== 'kbps') return { text: reading, speed: Number(number) }
  const speed = Number(number) / 1000
  const rounded = speed.toFixed(1)
  // The time is that of the speed which is shown, unless that is none at all.
  return { text: `${rounded} Mbps`, speed: Number(rounded) || speed }
}
