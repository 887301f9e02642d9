import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass, setSpeed, sleep } from '../../core/clock.ts'
import { request } from '../../platform/internet/http.ts'
import { cloud } from '../../test/cloud.ts'
import { moveFingers, touch } from '../../test/finger.ts'
import { followWindow } from '../../ui/layout.ts'
import { BrowserDropbox } from './BrowserDropbox.tsx'
import { getDropboxAuthLink, getDropboxToken } from './dropbox.ts'

const drawn = page.getByRole('img', { name: 'Dropbox' })
const key = (name: string) => page.getByRole('button', { name, exact: true })
const onBack = vi.fn()
const onCode = vi.fn()

beforeEach(async () => {
  vi.clearAllMocks()
  setSpeed(1)
  await page.viewport(800, 1280)
  followWindow()
  await cloud.mend('dropbox')
})

const open = () => render(<BrowserDropbox uri={getDropboxAuthLink()} onBack={onBack} onCode={onCode} />)

/** Where an element of Dropbox's first page lies: the same page is laid out here in the same size, and can be asked. */
async function findField(name: string) {
  const { text } = await request(getDropboxAuthLink())
  const { clientWidth: width, clientHeight: height } = drawn.element().parentElement as HTMLElement
  const frame = document.createElement('iframe')
  Object.assign(frame.style, { position: 'fixed', width: `${width}px`, height: `${height}px`, border: 0 })
  frame.srcdoc = text
  const loaded = new Promise((resolve) => frame.addEventListener('load', resolve))
  document.body.append(frame)
  await loaded
  const field = frame.contentDocument?.querySelector(`[name=${name}]`) as HTMLElement
  const { left, top } = field.getBoundingClientRect()
  frame.remove()
  return { x: left + 20, y: top + 20 }
}

/** Where the last button lies, if there is one by now: it is blue. */
function findButton() {
  const canvas = drawn.element() as HTMLCanvasElement
  const { width, height } = canvas
  const { data } = (canvas.getContext('2d') as CanvasRenderingContext2D).getImageData(0, 0, width, height)
  const isBlue = (x: number, y: number) => {
    const [red = 0, green = 0, blue = 0] = data.subarray(4 * (y * width + x))
    return red < 20 && Math.abs(green - 97) < 10 && blue > 240
  }
  for (let y = height - 1; y > 20; y--)
    for (let x = width - 1; x > 20; x--) if (isBlue(x, y) && isBlue(x - 20, y - 20)) return { x: x - 20, y: y - 20 }
  return undefined
}

async function tap({ x, y }: { x: number; y: number }) {
  const { width, height } = drawn.element().getBoundingClientRect()
  await (await moveFingers(drawn, [[x - width / 2, y - height / 2]]))()
}

async function type(text: string) {
  setSpeed(0)
  for (const letter of text) await touch(key(letter))
  setSpeed(1)
}

test('fingers sign in, and the code that comes back counts', async () => {
  await open()
  await expect.element(drawn).toBeVisible()
  await tap(await findField('email'))
  await expect.element(key('Hide keyboard')).toBeVisible()
  await type('anna@mail.de')
  await tap(await findField('password'))
  await type('geheim')
  await touch(key('Enter'))
  await expect.element(key('Hide keyboard')).not.toBeInTheDocument()
  // A tap before anybody can have seen the button is dropped.
  const allow = async () => {
    const button = findButton()
    if (button) await tap(button)
    return onCode.mock.lastCall
  }
  await expect.poll(allow, { interval: 300 }).toBeDefined()
  expect(await getDropboxToken(onCode.mock.lastCall?.[0])).toMatchObject({ status: 200 })
  const [sent] = (await cloud.calls('dropbox')).filter(({ method }) => method === 'POST')
  expect(sent).toMatchObject({ body: { email: 'anna@mail.de' }, status: 303 })
})

test('whoever has a mouse and a real keyboard gets no other', async () => {
  await cloud.forget('dropbox')
  await open()
  await expect.element(drawn).toBeVisible()
  await drawn.click({ position: await findField('email') })
  // No hand is on the keys sooner.
  await sleep(500)
  await userEvent.keyboard('bea@mail.de{Tab}geheim')
  await expect.element(key('Hide keyboard')).not.toBeInTheDocument()
  await userEvent.keyboard('{Enter}')
  const getEmails = async () =>
    (await cloud.calls('dropbox')).map(({ body }) => (body as { email?: string } | undefined)?.email)
  await expect.poll(getEmails).toContain('bea@mail.de')
})

test('a Dropbox that keeps silent is told, and the view can be closed', async () => {
  await cloud.fail('dropbox', { silent: true })
  await open()
  setSpeed(100)
  await expect.element(page.getByText('active internet connection')).toBeVisible()
  setSpeed(1)
  await key('Close').click()
  expect(onBack).toHaveBeenCalledOnce()
})

test('nobody finds what was left half signed in', async () => {
  await open()
  await expect.element(drawn).toBeVisible()
  setSpeed(0)
  await pass(110_000)
  expect(onBack).not.toHaveBeenCalled()
  await pass(15_000)
  expect(onBack).toHaveBeenCalledOnce()
})
