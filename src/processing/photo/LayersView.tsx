/*
 * Draws a list of layers as SVG, one element after the other, so later layers cover earlier ones.
 * Each kind goes to its own small component, which has to place things just as the canvas
 * functions in `brush.ts` do.
 */
import type { Size } from '../../core/media/boxes.ts'
import { fileAddress } from '../../platform/files.ts'
import type { BoxLayer, Layer, PictureLayer, TextLayer } from './layers.ts'

/** Shows layers on the screen where `draw` puts them on a canvas. Codes are left out. */
export const LayersView = ({ width, height, layers }: Size & { layers: readonly Layer[] }) => (
  <svg width={width} height={height} viewBox={`0 0 ${width} ${height}`} aria-hidden="true">
    {layers.map((layer, index) => {
      // What stays isn't built anew when others come or go.
      if (layer.kind === 'picture') {
        // The place is part of the key because one picture may lie in several boxes.
        return <Picture key={`${layer.path} ${layer.box.left} ${layer.box.top}`} {...layer} />
      }
      if (layer.kind === 'text') return <Text key={layer.lines.join()} {...layer} />
      return layer.kind === 'box' && <Box key={index} {...layer} />
    })}
  </svg>
)

/**
 * `slice` fills the box and cuts off what sticks out, `meet` shows the whole picture, and `none`
 * gives up its proportions.
 */
const fits = { cover: 'xMidYMid slice', contain: 'xMidYMid meet', stretch: 'none' }

function Picture({ path, box, fit, radians = 0, background, opacity }: PictureLayer) {
  const { left: x, top: y, width, height } = box
  const place = { x, y, width, height }
  // SVG turns in degrees and around a given point, here the middle of the box: π / 2 becomes 90.
  const turn = `rotate(${(radians * 180) / Math.PI} ${x + width / 2} ${y + height / 2})`
  return (
    <g transform={radians ? turn : undefined} opacity={opacity}>
      {background && <rect {...place} fill={background} />}
      {path && <image {...place} href={fileAddress(path)} preserveAspectRatio={fits[fit]} />}
    </g>
  )
}

function Box({ box: { left, top, width, height }, fill = 'none', border }: BoxLayer) {
  const line = border?.width ?? 0
  // A stroke lies half on each side of its path. Moved in by half its width, it stays within the
  // box: 60 × 90 with a line of 1 becomes 59 × 89, starting at 0.5.
  const place = { x: left + line / 2, y: top + line / 2, width: width - line, height: height - line }
  return <rect {...place} fill={fill} stroke={border?.color} strokeWidth={line} />
}

const anchors = { left: 'start', center: 'middle', right: 'end' } as const

function Text({ lines, box: { left, top, width, height }, size, color, align = 'left', outline }: TextLayer) {
  const x = { left, center: left + width / 2, right: left + width }[align]
  // The middle of the first line, chosen so that all lines together are centred: two lines of 12.5
  // in a height of 90 stand at 38.75 and 51.25.
  const y = top + (height - (lines.length - 1) * size) / 2
  return (
    <text
      fontFamily="Inter-Regular"
      fontSize={size}
      fill={color}
      textAnchor={anchors[align]}
      dominantBaseline="central"
      stroke={outline?.color}
      strokeWidth={outline && 2 * outline.width}
      paintOrder="stroke"
      textRendering="geometricPrecision"
    >
      {lines.map((line, index) => (
        <tspan key={line} x={x} y={y + index * size}>
          {line}
        </tspan>
      ))}
    </text>
  )
}
