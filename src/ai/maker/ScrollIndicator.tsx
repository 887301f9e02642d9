import { type ReactNode, useEffect, useRef, useState } from 'react'
import css from './ScrollIndicator.module.css'

/** Shows how long a list is, and which part of it is in view. The list is its only child. */
export function ScrollIndicator({ children }: { children: ReactNode }) {
  const frame = useRef<HTMLDivElement>(null)
  const [{ top, height }, setView] = useState({ top: 0, height: 1 })

  function look() {
    const { scrollTop = 0, clientHeight = 1, scrollHeight = 1 } = frame.current?.firstElementChild ?? {}
    setView({ top: scrollTop / scrollHeight, height: clientHeight / scrollHeight })
  }

  useEffect(() => {
    const list = frame.current?.firstElementChild
    const observer = new ResizeObserver(look)
    for (const element of [list, list?.firstElementChild]) if (element) observer.observe(element)
    return () => observer.disconnect()
  }, [])

  return (
    <div ref={frame} className={css.frame} onScrollCapture={look}>
      {children}
      {height < 1 && (
        <div className={css.track}>
          <div style={{ top: `${top * 100}%`, height: `${height * 100}%` }} />
        </div>
      )}
    </div>
  )
}
