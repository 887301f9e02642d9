import { create } from 'qrcode'
import { useMemo } from 'react'

type Props = { text: string; className?: string }

/** Many phones read no code without it. In modules, on each side. */
const MARGIN = 4

/** A QR code with its margin, as large as its place. Dark on light in every theme: many phones read no other. */
export function QRCode({ text, className }: Props) {
  const { size, squares } = useMemo(() => draw(text), [text])
  const side = size + 2 * MARGIN
  return (
    <svg
      className={className}
      data-theme="light"
      viewBox={`${-MARGIN} ${-MARGIN} ${side} ${side}`}
      shapeRendering="crispEdges"
      role="img"
      aria-label={text}
    >
      <rect x={-MARGIN} y={-MARGIN} width={side} height={side} fill="var(--settings-bg)" />
      <path d={squares} fill="var(--qr-code)" />
    </svg>
  )
}

function draw(text: string) {
  const { modules } = create(text, {})
  const { size } = modules
  let squares = ''
  for (let row = 0; row < size; row++) {
    for (let column = 0; column < size; column++) {
      if (modules.get(row, column)) squares += `M${column} ${row}h1v1h-1z`
    }
  }
  return { size, squares }
}
