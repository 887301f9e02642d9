import { type KeyboardEvent, type PointerEvent, useEffect, useEffectEvent, useRef, useState } from 'react'
import { after, ofDevice } from '../../core/clock.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { type DrawnField, drawnPage, openDrawnPage } from '../../platform/internet/drawnPage.ts'
import { KeyboardPanel } from '../keyboard/KeyboardPanel.tsx'
import { Loader } from '../Loader.tsx'
import { useOwnSize } from '../useOwnSize.ts'
import css from './DrawnPage.module.css'
import { EmptyPage } from './EmptyPage.tsx'

type Props = {
  address: string
  title: string
  /** The id of an element that the page shows at its end. */
  wantedId: string
  /** Learns that element's value. */
  onValue: (value: string) => void
}

/** So long a server may take for the first picture. */
const PATIENCE = 30_000

/** Somebody else's web page that forbids frames, as a sign-in does. All that it knows of its visitor ends with it. */
export function DrawnPage({ address, title, wantedId, onValue }: Props) {
  const { t } = useTranslation()
  const [view, size] = useOwnSize()
  const canvas = useRef<HTMLCanvasElement>(null)
  const [state, setState] = useState<'opening' | 'open' | 'failed'>('opening')
  const [field, setField] = useState<DrawnField>()
  /** Whoever uses a real keyboard needs no other. */
  const byFinger = useRef(false)

  const open = useEffectEvent((end: AbortController) => {
    function fail() {
      if (!end.signal.aborted) setState('failed')
      end.abort()
    }
    const stopWaiting = after(ofDevice(PATIENCE), fail)
    end.signal.addEventListener('abort', stopWaiting)
    const listeners = {
      onPicture: async (picture: string) => {
        await draw(canvas.current, picture)
        stopWaiting()
        setState('open')
      },
      onField: (next?: DrawnField) => setField(byFinger.current ? next : undefined),
      onValue,
    }
    const room = { ...(size ?? { width: 0, height: 0 }), scale: devicePixelRatio }
    openDrawnPage(address, wantedId, room, listeners, end.signal).then(fail)
  })
  const isMeasured = !!size
  useEffect(() => {
    if (!isMeasured) return
    const end = new AbortController()
    open(end)
    return () => end.abort()
  }, [isMeasured])
  useEffect(() => {
    if (size) drawnPage.resize(size)
  }, [size])

  const touch = (type: Parameters<typeof drawnPage.touch>[0]) => (event: PointerEvent) => {
    const { isPrimary, buttons, pointerType, nativeEvent } = event
    if (!isPrimary || (type === 'touchMove' && !buttons)) return
    if (type === 'touchStart') {
      byFinger.current = pointerType !== 'mouse'
      event.currentTarget.setPointerCapture(event.pointerId)
    }
    const lifted = type === 'touchEnd' || type === 'touchCancel'
    drawnPage.touch(type, lifted ? undefined : { x: nativeEvent.offsetX, y: nativeEvent.offsetY })
  }

  function press(event: KeyboardEvent) {
    const { key, ctrlKey, altKey, metaKey } = event
    if (ctrlKey || altKey || metaKey || key === 'Escape') return
    event.preventDefault()
    byFinger.current = false
    setField(undefined)
    drawnPage.press(key)
  }

  return (
    <div className={css.page}>
      <div ref={view} className={css.view}>
        {state === 'opening' && <Loader />}
        {state === 'failed' && <EmptyPage icon="web">{t('ALERT_NO_INTERNET_ALT')}</EmptyPage>}
        <canvas
          ref={canvas}
          tabIndex={0}
          role="img"
          aria-label={title}
          hidden={state !== 'open'}
          onPointerDown={touch('touchStart')}
          onPointerMove={touch('touchMove')}
          onPointerUp={touch('touchEnd')}
          onPointerCancel={touch('touchCancel')}
          onWheel={({ nativeEvent: { offsetX: x, offsetY: y, deltaX, deltaY } }) =>
            drawnPage.scroll({ x, y }, deltaX, deltaY)
          }
          onKeyDown={press}
        />
      </div>
      {state === 'open' && field && (
        <KeyboardPanel
          field={field}
          addLetter={drawnPage.press}
          removeLetter={() => drawnPage.press('Backspace')}
          moveBack={() => drawnPage.press('ArrowLeft')}
          moveForward={() => drawnPage.press('ArrowRight')}
          enter={() => drawnPage.press('Enter')}
          hide={() => setField(undefined)}
        />
      )}
    </div>
  )
}

async function draw(canvas: HTMLCanvasElement | null, picture: string) {
  const content = new Blob([Uint8Array.from(atob(picture), (character) => character.charCodeAt(0))])
  // The browser would keep each `Image`: a page that moves took a gigabyte in ten seconds.
  const image = await createImageBitmap(content).catch(() => undefined)
  if (!canvas || !image) return
  const { width, height } = image
  // A new size empties it.
  if (canvas.width !== width || canvas.height !== height) Object.assign(canvas, { width, height })
  canvas.getContext('2d')?.drawImage(image, 0, 0)
  image.close()
}
