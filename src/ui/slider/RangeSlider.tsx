import { type CSSProperties, useRef, useState } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import { LabelRangeSlider } from './LabelRangeSlider.tsx'
import { MarkerRangeSlider } from './MarkerRangeSlider.tsx'
import css from './RangeSlider.module.css'
import { type FixedLength, lastStart, type Marker, moveMarker, type Range } from './rules.ts'

type Props = {
  /** What is set, for those who can't see it. */
  label: string
  value: Range
  /** Called when a marker is let go. */
  setValue: (value: Range) => void
  /** Called while a marker moves. */
  setValueChanges?: (value: Range) => void
  /** What 1 stands for. Labels are percentages without it. */
  seconds?: number
  /** A level instead of a range: only the first marker is there. */
  singleSlider?: boolean
  /** Only the start can be moved, and drags along a bar of this length. */
  length?: FixedLength
  /** Shows a range that nobody can change. */
  disableAllChanges?: boolean
}

/** Sets a range, a level, or the start of something of fixed length. A marker moves when it is dragged, and never alone. */
export function RangeSlider({ label, value, setValue, setValueChanges, seconds, length, ...props }: Props) {
  const { t } = useTranslation()
  const { singleSlider, disableAllChanges } = props
  const track = useRef<HTMLDivElement>(null)
  const [moving, setMoving] = useState<Range>()
  // A finger may leave before the last movement is drawn.
  const latest = useRef<Range>(undefined)
  const isAlone = singleSlider || !!length
  // A marker that isn't there still ends the way of the other one.
  const given: Range = singleSlider ? [value[0], 1] : length ? [value[0], lastStart(length)] : value
  const [start, end] = moving ?? given

  function move(marker: Marker, to: number) {
    const next = moveMarker([start, end], marker, to)
    latest.current = next
    setMoving(next)
    if (next[marker] !== [start, end][marker]) setValueChanges?.(next)
  }

  function release() {
    const { current: next } = latest
    latest.current = undefined
    setMoving(undefined)
    if (next) setValue(next)
  }

  const places = (isAlone ? [start] : [start, end]) as [number, number?]
  const bar = singleSlider
    ? [0, start]
    : length
      ? [start, Math.min(1, start + length.seconds / length.of)]
      : [start, end]
  return (
    <div ref={track} className={css.slider} style={{ '--from': bar[0], '--to': bar[1] } as CSSProperties}>
      {places.map((place = 0, index) => {
        const marker = index as Marker
        return (
          // Where both meet, the upper one must have a way to go.
          <div
            key={marker}
            className={css.place}
            data-top={marker === 0 && place > 0.5}
            style={{ '--at': place } as CSSProperties}
          >
            {!disableAllChanges && (
              <MarkerRangeSlider
                label={isAlone ? label : `${label} (${t(marker ? 'LABEL_TO' : 'LABEL_FROM')})`}
                place={place}
                track={track}
                onMove={(to) => move(marker, to)}
                onRelease={release}
              />
            )}
            <LabelRangeSlider place={place} seconds={seconds} />
          </div>
        )
      })}
    </div>
  )
}
