import { create } from 'qrcode'
import { useMemo } from 'react'

type Props = { text: string; className?: string }

/** A QR code in the colour of the text around it, as large as its place. */
export function QRCode({ text, className }: Props) {
  const { size, squares } = useMemo(() => draw(text), [text])
  return (
    <svg className={className} viewBox={`0 0 ${size} ${size}`} shapeRendering="crispEdges" role="img" aria-label={text}>
      <path d={squares} fill="currentColor" />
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
