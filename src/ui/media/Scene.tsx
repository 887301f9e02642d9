import { type ReactNode, useState } from 'react'
import { Media } from './Media.tsx'
import css from './Scene.module.css'

type Props = Omit<Parameters<typeof Media>[0], 'onReady'> & { children?: ReactNode }

/** Fills the screen, with words over its middle. All of it appears at once: what stood there before stays until then. */
export function Scene({ children, ...media }: Props) {
  const [ready, setReady] = useState(false)
  return (
    <div className={`${css.scene} ${ready ? '' : css.waiting}`}>
      <div className={css.media}>
        <Media {...media} onReady={() => setReady(true)} />
      </div>
      {children}
    </div>
  )
}
