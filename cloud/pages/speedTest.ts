// A page that measures the connection to itself, in the form that booths can read.
import { Html, html, showPage } from '../html.ts'
import type { Routes } from '../service.ts'

const about =
  'It measures the way to the local services, which are on this machine: that says nothing about the internet.'

/**
 * Runs in the browser. The upload waits for the download, because it sends the same 20,000,000
 * bytes back. Its size is taken from the body that was sent, as the answer to it is empty. If a
 * transfer takes 400 ms, 20,000,000 × 8 / 400 makes 400,000 kbps, shown as "400.0 Mbps".
 */
const script = new Html(`
  async function measure(type, options) {
    const reading = document.querySelector('.speed-' + type)
    reading.textContent = 'Testing...'
    const start = performance.now()
    const answer = await fetch('speed-test/data', options)
    const received = await answer.arrayBuffer()
    const { byteLength } = options?.body ?? received
    // Bits in a millisecond are kilobits in a second.
    const speed = byteLength * 8 / (performance.now() - start)
    reading.textContent = speed < 1000 ? Math.round(speed) + ' kbps' : (speed / 1000).toFixed(1) + ' Mbps'
    return received
  }
  document.querySelector('.start-speed-test').onclick = async () => {
    const body = await measure('download')
    await measure('upload', { method: 'POST', body })
  }`)

/**
 * The script stands after the elements since it looks for the button at once, and it finds the
 * readings by their class names. Without "no-store" a second download could come from the
 * browser's cache. The POST needn't read its body: the server has taken it in whole before a route
 * is called.
 */
export const speedTest: Routes = {
  'GET /speed-test': () =>
    showPage(
      'Speed test',
      html`
        <p>${about}</p>
        <div class="speed-test-main">
          <button class="start-speed-test">Start</button>
          <p>Download: <b class="speed-download">&nbsp;</b></p>
          <p>Upload: <b class="speed-upload">&nbsp;</b></p>
        </div>
        <script>${script}</script>`,
    ),
  'GET /speed-test/data': () => new Response(new Uint8Array(20_000_000), { headers: { 'cache-control': 'no-store' } }),
  'POST /speed-test/data': () => new Response(),
}
