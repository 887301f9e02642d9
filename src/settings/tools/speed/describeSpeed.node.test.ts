/*
 * Checks the whole text that `describeSpeed` makes of a pair of readings, with its units, upload
 * time and warning.
 */
import { expect, test } from 'vitest'
import { describeSpeed } from './describeSpeed.ts'

const time = '\n\nThe upload of 15 MB video takes\n'
const low = '\n\nLow speed. You need to improve your connection'

// 860 kbps are shown as 0.9 Mbps, and 120 / 0.9 gives 133.3 seconds. 40 kbps would round to zero,
// so the time comes from 0.04. 15 Mbps is just enough to go without the warning.
test.each([
  { download: '860 kbps', upload: '12.5 Mbps', shown: ['0.9 Mbps', '12.5 Mbps', `${time}9.6 seconds${low}`] },
  { download: '95.2 Mbps', upload: '15 Mbps', shown: ['95.2 Mbps', '15 Mbps', `${time}8.0 seconds`] },
  { download: '95.2 Mbps', upload: '860 kbps', shown: ['95.2 Mbps', '0.9 Mbps', `${time}133.3 seconds${low}`] },
  { download: '95.2 Mbps', upload: '40 kbps', shown: ['95.2 Mbps', '0.0 Mbps', `${time}3000.0 seconds${low}`] },
  { download: '95.2 Mbps', upload: '0 kbps', shown: ['95.2 Mbps', '0.0 Mbps', low] },
  { download: '1 Gbps', upload: '<b>fast</b>', shown: ['1 Gbps', '<b>fast</b>', ''] },
])('$download and $upload', ({ download, upload, shown: [down, up, rest] }) => {
  expect(describeSpeed({ download, upload })).toBe(`Download speed: ${down}\nUpload speed: ${up}${rest}`)
})
