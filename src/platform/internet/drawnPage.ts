// Somebody else's web page that forbids frames. The host opens it elsewhere, and the booth draws it into its own.
import type { Point } from '../../../host/internet/drawnPage.ts'
import type { Done } from '../../../host/results.ts'
import type { Size } from '../../core/media/boxes.ts'
import { parseRecord } from '../../core/values/json.ts'
import { ask, gone, host } from '../host.ts'

/** The text field in use, as a keyboard wants to know it. */
export type DrawnField = { type: string; inputMode: string }

type Report = { field?: DrawnField | null; value?: string }

type Listeners = {
  /** Settles when the JPEG file, given in base64, can be seen. */
  onPicture: (picture: string) => Promise<void>
  /** After each tap, too. Without one nothing is being typed into. */
  onField: (field?: DrawnField) => void
  /** The page, or one of its own server that it leads to, has an element with the wanted id, and this is its value. */
  onValue: (value: string) => void
}

/** So long nobody can have seen what has come in place of the last document. */
const UNSEEN = 500

const createScript = (address: string, wantedId: string) => `
  const tell = (what) => report(JSON.stringify(what))

  const born = performance.now()
  addEventListener('click', (event) => {
    if (event.detail === 0 || performance.now() - born > ${UNSEEN}) return
    event.preventDefault()
    event.stopImmediatePropagation()
  }, true)

  function tellField() {
    let field = document.activeElement
    while (field?.shadowRoot?.activeElement) field = field.shadowRoot.activeElement
    const { type = '', inputMode = '' } = field ?? {}
    tell({ field: field?.matches(':read-write') ? { type, inputMode } : null })
  }
  // From one field to the next, there is none for a moment.
  for (const sign of ['focusin', 'focusout', 'click', 'load']) addEventListener(sign, () => setTimeout(tellField), true)
  addEventListener('resize', () => document.activeElement?.scrollIntoView({ block: 'nearest' }))

  let last
  function look() {
    const value = document.getElementById(${JSON.stringify(wantedId)})?.value
    if (value && value !== last) tell({ value })
    last = value
  }
  if (location.origin === ${JSON.stringify(new URL(address).origin)}) setInterval(look, 200)`

/** Shows the page, one at a time, until the signal. An answer before that says why the page can't go on. */
export async function openDrawnPage(
  address: string,
  wantedId: string,
  size: Size & { scale: number },
  { onPicture, onField, onValue }: Listeners,
  signal: AbortSignal,
): Promise<Done> {
  if (signal.aborted) return { ok: true }
  const close = () => void tell(() => host.drawnPage.close())
  signal.addEventListener('abort', close)
  let drawn = Promise.resolve()
  const done = await ask(
    () =>
      host.drawnPage.draw(
        address,
        createScript(address, wantedId),
        size,
        (text) => {
          const { field, value } = parseRecord<Report>(text) ?? {}
          if (signal.aborted) return
          if (value) onValue(value)
          else onField(field ?? undefined)
        },
        (picture) => {
          drawn = drawn.then(() => onPicture(picture)).then(() => tell(() => host.drawnPage.next()))
        },
      ),
    gone,
  )
  signal.removeEventListener('abort', close)
  return done
}

/** What people do there. */
export const drawnPage = {
  resize: (size: Size) => tell(() => host.drawnPage.resize(size)),
  touch: (type: 'touchStart' | 'touchMove' | 'touchEnd' | 'touchCancel', point?: Point) =>
    tell(() => host.drawnPage.touch(type, point)),
  /** A mouse's wheel. */
  scroll: (point: Point, deltaX: number, deltaY: number) => tell(() => host.drawnPage.scroll(point, deltaX, deltaY)),
  /** A single character, or the name of a key without one. */
  press: (key: string) => tell(() => host.drawnPage.press(key)),
}

/** A host that has gone has taken the page with it. */
const tell = (call: () => Promise<void>) => ask(call, undefined)
