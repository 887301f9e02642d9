// Measures the connection on a web page that is made for it: presses its button, and waits for its two readings.
import { ofDevice, type Run } from '../../../core/clock.ts'
import { internetConnection } from '../../../core/internet/network.ts'
import { parseRecord } from '../../../core/values/json.ts'
import { config } from '../../../platform/config.ts'
import { driveHiddenPage } from '../../../platform/internet/hiddenPage.ts'

/** A number, a blank and "Mbps" or "kbps" each. */
export type SpeedTestResult = { download: string; upload: string }

const errors = ['error-not-found', 'error-much-time', 'error-no-internet'] as const
export type SpeedTestMessage = { type: 'download' | 'upload' | (typeof errors)[number]; value: string }

const LONGEST_TEST = 120_000

/** For the web page. A reading that it hasn't made yet is blank, or says so. */
const script = `
  const send = (type, value) => report(JSON.stringify({ type, value }))

  function find(name) {
    const selector = '.speed-test-main .' + name
    const element = document.querySelector(selector)
    if (!element) send('error-not-found', selector)
    return element
  }

  function read(type) {
    const timer = setInterval(() => {
      const reading = find('speed-' + type)?.innerHTML
      if (['', '&nbsp;', 'Testing...'].includes(reading)) return
      clearInterval(timer)
      if (reading) send(type, reading)
    }, 500)
  }

  addEventListener('load', () => setTimeout(() => {
    const button = find('start-speed-test')
    if (!button) return
    button.click()
    read('download')
    read('upload')
  }, 500))`

/** Answers both readings, or what has kept them away. */
export async function measureSpeed(run: Run): Promise<SpeedTestResult | SpeedTestMessage> {
  if (!(await internetConnection())) return { type: 'error-no-internet', value: 'no internet' }
  return new Promise((resolve) => {
    const readings: SpeedTestResult = { download: '', upload: '' }
    const onReport = (text: string) => {
      const { type, value = '' } = parseRecord<SpeedTestMessage>(text) ?? {}
      if (type === 'download' || type === 'upload') readings[type] = value
      else if (type && errors.includes(type)) resolve({ type, value })
      if (readings.download && readings.upload) resolve(readings)
    }
    // A page that can't be opened, or that breaks down, isn't there either.
    driveHiddenPage(config.SPEED_TEST_URL, script, onReport, run.signal).then(
      (done) => done.ok || resolve({ type: 'error-not-found', value: done.reason }),
    )
    run.wait(ofDevice(LONGEST_TEST)).then(() => resolve({ type: 'error-much-time', value: 'More than 120 secs' }))
  })
}
