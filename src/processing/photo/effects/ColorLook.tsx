import { type ReactNode, useId } from 'react'

type Props = {
  /** Empty for the colours as they are. */
  matrix: readonly number[]
  className?: string
  children: ReactNode
}

/** Shows pictures in the colours that photos get from such a matrix: all of them at once, since each filter takes time. */
export function ColorLook({ matrix, className, children }: Props) {
  const id = useId()
  if (matrix.length === 0) return <div className={className}>{children}</div>
  return (
    <div className={className} style={{ filter: `url(#${id})` }}>
      {children}
      <svg width="0" height="0" style={{ position: 'absolute' }} aria-hidden="true">
        <filter id={id} x="0" y="0" width="1" height="1" colorInterpolationFilters="sRGB">
          <feColorMatrix values={matrix.join(' ')} />
        </filter>
      </svg>
    </div>
  )
}
