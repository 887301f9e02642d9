// What the gallery looks like, in small.
import css from './pictures.module.css'

const SIDE = 60
const EDGE = 7
const GAP = 2

/** Rows of photos from a height down. The last one goes on below. */
function Photos({ columns, from }: { columns: number; from: number }) {
  const width = (SIDE - 2 * EDGE + GAP) / columns - GAP
  const height = Math.round(width * 0.8)
  const count = columns * Math.ceil((SIDE - from) / (height + GAP))
  return Array.from({ length: count }, (_, index) => {
    const x = EDGE + (index % columns) * (width + GAP)
    const y = from + Math.floor(index / columns) * (height + GAP)
    return (
      <g key={`${x} ${y}`} transform={`translate(${x} ${y})`}>
        <rect className={css.photo} width={width} height={height} rx="1.5" />
        {/* In smaller ones nobody would recognise a guest. */}
        {width > 20 && <path className={css.guest} d={guest} transform={`scale(${width / 20} ${height / 16})`} />}
      </g>
    )
  })
}

/** Head and shoulders, for a photo of 20 by 16. */
const guest = 'M10 3a3 3 0 0 1 0 6 3 3 0 0 1 0-6M4 16c0-4 2.5-6 6-6s6 2 6 6z'

export const GridPicture = ({ columns }: { columns: number }) => (
  <svg viewBox={`0 0 ${SIDE} ${SIDE}`} aria-hidden="true">
    <Photos columns={columns} from={EDGE} />
  </svg>
)

/** A logo of this width above the photos. */
export const LogoPicture = ({ width }: { width: number }) => (
  <svg viewBox={`0 0 ${SIDE} ${SIDE}`} aria-hidden="true">
    <g transform={`translate(${(SIDE - width) / 2} ${EDGE}) scale(${width / 32})`}>
      <rect className={css.logo} width="32" height="16" rx="8" />
      <path
        className={css.guest}
        d="M16 13c-3.5-2.3-5.5-4.3-5.5-6.5a2.9 2.9 0 0 1 5.5-1.3 2.9 2.9 0 0 1 5.5 1.3c0 2.2-2 4.2-5.5 6.500z"
      />
    </g>
    <Photos columns={3} from={EDGE + width / 2 + 4} />
  </svg>
)
