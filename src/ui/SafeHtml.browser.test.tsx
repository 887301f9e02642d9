/*
 * Checks in a real browser what is left of foreign HTML: its markup, its pictures and its links.
 * Each test renders through the same helper and looks at the element that comes back. Opening a
 * link is replaced before each test, so that following one only records a call.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { open } from '../platform/internet/links.ts'
import { cloud } from '../test/cloud.ts'
import { SafeHtml } from './SafeHtml.tsx'

// With spy the module keeps its real functions, canOpen among them, and records their calls.
vi.mock('../platform/internet/links.ts', { spy: true })

beforeEach(() => {
  // The reset also forgets earlier calls, since the link test compares the whole list.
  vi.mocked(open).mockReset().mockResolvedValue(true)
})

/** What the page gets of it. */
async function draw(html: string) {
  const { container } = await render(<SafeHtml html={html} />)
  return container.firstElementChild as HTMLElement
}

// On the left what goes in, on the right what must remain. A form goes but its button's text
// stays, while a script goes with its content.
test.each([
  ['', ''],
  ['<h1>A &amp; b</h1><ul><li>c<br>d</li></ul>', '<h1>A &amp; b</h1><ul><li>c<br>d</li></ul>'],
  ['<p id="booth" class="a" style="position: fixed" onclick="top.hit = 1" data-route="Main">a</p>', '<p>a</p>'],
  ['<script>top.hit = 1</script><style>* { display: none }</style><!-- a --><base href="https://a.example">', ''],
  ['<iframe src="https://a.example"></iframe><form action="/x"><input value="b"><button>c</button></form>', 'c'],
  [
    '<a href="javascript:top.hit = 1">a</a><a href=" data:text/html,b">b</a><a href="/c">c</a>',
    '<a>a</a><a>b</a><a>c</a>',
  ],
  [
    '<img src="x" onerror="top.hit = 1" alt="a"><img src="data:image/gif;base64,R0lGODdhAQABAPAAAP8AAAAAACwAAAAAAQABAAACAkQBADs=">',
    'a',
  ],
  ['<svg><a href="https://a.example"><text>a</text></a><script>top.hit = 1</script></svg>', ''],
])('of %j only what is harmless gets into the page', async (html, left) => {
  expect((await draw(html)).innerHTML).toBe(left)
  // Several rows would set this if their code ran.
  expect(top).not.toHaveProperty('hit')
})

test('pictures come through the host, and one that is missing leaves its name', async () => {
  const address = `${cloud.address}/events/news/friends.png`
  const text = await draw(`<img src="${address}" alt="Friends"> <img src="${address}.jpg" alt="Nobody">`)
  const picture = page.getByRole('img', { name: 'Friends' })
  await expect.poll(() => (picture.element() as HTMLImageElement).naturalWidth).toBe(1920)
  expect(picture.element().getAttribute('src')).toContain(`/remote?address=${encodeURIComponent(address)}`)
  await expect.element(page.getByRole('img', { name: 'Nobody' })).not.toBeInTheDocument()
  // The blank between the two pictures stays, and the missing one's name follows it as plain text.
  expect(text.textContent).toBe(' Nobody')
})

test('links open beside the booth, for a finger and for a key', async () => {
  const text = await draw(
    '<p>See <a href="https://a.example/?b=1&amp;c" target="_top">our <b>page</b></a> or <a href="https://b.example">b</a>.</p>',
  )
  await page.getByRole('link', { name: 'our page' }).click()
  // The click left the focus on the first link, so one Tab reaches the second.
  await userEvent.tab()
  await userEvent.keyboard('{Enter}')
  // The parser has made &amp; a plain &, and a bare host gains its slash.
  await expect.poll(() => vi.mocked(open).mock.calls).toEqual([['https://a.example/?b=1&c'], ['https://b.example/']])
  expect(text.querySelector('[href]')).toBe(null)
})
