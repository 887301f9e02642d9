import { type ReactNode, useEffect, useRef, useState } from 'react'
import { usePreference } from '../../core/preferences.ts'
import css from './FlatListItem.module.css'
import { watch } from './watch.ts'

type Props = {
  children: ReactNode
  disableAnimation?: boolean
  /** Once seen, it doesn't fade out again. */
  stays?: boolean
}

/** A row of a scrolling list: fades and grows in when it scrolls into view, and out when it leaves. */
export function FlatListItem({ disableAnimation, ...row }: Props) {
  const showAppAnimations = usePreference('showAppAnimations')
  return showAppAnimations && !disableAnimation ? <Animated {...row} /> : row.children
}

function Animated({ children, stays }: Props) {
  const place = useRef<HTMLDivElement>(null)
  const [visible, setVisible] = useState(false)
  useEffect(() => {
    const report = (isVisible: boolean) => setVisible((before) => isVisible || (!!stays && before))
    return place.current ? watch(place.current, report) : undefined
  }, [stays])
  return (
    <div ref={place}>
      <div className={`${css.row} ${visible ? css.visible : ''}`}>{children}</div>
    </div>
  )
}
