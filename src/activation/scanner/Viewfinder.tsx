/*
 * Shows the frame for the code and one line of text below it. While the scanner is open the text
 * is a hint for the mode, or word of a missing camera; afterwards it tells the result, which also
 * marks the section as an error or a success.
 */
import { useEffect, useState } from 'react'
import { after } from '../../core/clock.ts'
import { type TextKey, useTranslation } from '../../i18n/i18n.ts'
import type { Routes } from '../../shell/screens.ts'
import { findTexts } from './modes.ts'
import type { ScanState } from './useScan.ts'
import css from './Viewfinder.module.css'

/** A camera needs a moment to open. */
const PATIENCE = 3000

type Props = { state: ScanState; mode: Routes['ScanQREvent']; hasCamera: boolean }

/** Where people hold the code, and what became of it. */
export function Viewfinder({ state, mode, hasCamera }: Props) {
  const { t } = useTranslation()
  const [isMissed, setIsMissed] = useState(false)
  // The hint about a missing camera waits out `PATIENCE` and is withdrawn once a camera appears.
  // What `after` returns serves as the effect's cleanup, so a camera that opens in time cancels
  // the wait.
  useEffect(() => {
    if (hasCamera) return setIsMissed(false)
    return after(PATIENCE, () => setIsMissed(true))
  }, [hasCamera])

  const isOpen = state.name === 'ready' || state.name === 'reading'
  const hint = isMissed ? 'SCANNING_NO_CAMERA' : findTexts(mode).text
  return (
    <section className={css.area} data-result={isOpen ? undefined : resultOf(state)}>
      <div className={css.frame}>{state.name === 'ready' && hasCamera && <div className={css.line} />}</div>
      <p role="status">{t(isOpen ? hint : textOf(state))}</p>
    </section>
  )
}

/**
 * States such as `loading` and `station` count as a success, because the code itself was read.
 */
const resultOf = ({ name }: ScanState) => (['failed', 'refused', 'closed'].includes(name) ? 'error' : 'success')

/**
 * Only `failed` brings its own text. `refused` and `closed` share a general one, as their sheets
 * say the rest.
 */
function textOf(state: ScanState): TextKey {
  if (state.name === 'failed') return state.text
  return resultOf(state) === 'error' ? 'BARCODE_SCANNING_FAILED_EVENT_DOWNLOADED' : 'BARCODE_SCANNING_SUCCESS'
}
