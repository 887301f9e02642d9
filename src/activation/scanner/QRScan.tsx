/*
 * Lays the viewfinder, the buttons and the sheets over the camera's picture and passes each code
 * the camera sees to `useScan`. The state that comes back decides which buttons work, what the
 * viewfinder says and which sheet is open. The sheets lead back into the hook, to start a station
 * or to scan again. The mode the screen was opened with sets the title, the way out and whether a
 * picture may replace the camera.
 */
import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react'
import { CameraType } from '../../core/enums.ts'
import { useCamera } from '../../devices/camera/useCamera.tsx'
import { useTranslation } from '../../i18n/i18n.ts'
import { isCameraAway, onCamera } from '../../platform/devices/camera.ts'
import { goBack, reset, useBackKey } from '../../shell/navigation.ts'
import type { Routes } from '../../shell/screens.ts'
import { Icon } from '../../ui/Icon.tsx'
import { Tile } from '../../ui/Tile.tsx'
import { useTapGuard } from '../../ui/touch/useTapGuard.ts'
import { asksForOwnCode, findTexts } from './modes.ts'
import css from './QRScan.module.css'
import { ScannerSheets } from './ScannerSheets.tsx'
import { useScan } from './useScan.ts'
import { Viewfinder } from './Viewfinder.tsx'

/** Reads an event's code: to load the event, to close it, or to let its operator past a lock. */
export function QRScan(mode: Routes['ScanQREvent']) {
  const { t } = useTranslation()
  const { state, scan, pickPicture, startStation, reset: scanAgain } = useScan(mode)
  const isReady = state.name === 'ready'
  const [side, setSide] = useState<CameraType>(CameraType.BACK)
  const { cameraComponent, barcode } = useCamera(side, 'cover', isReady)
  // An effect event sees the latest `scan` without being a dependency, so the effect runs for a
  // new `barcode` and not whenever `scan` changes. Of several codes in view only the first is
  // read.
  const onCodes = useEffectEvent(() => scan(barcode?.[0]?.value))
  useEffect(() => {
    if (barcode) onCodes()
  }, [barcode])

  // The operator may keep the code as a picture, on this machine or on a stick that anybody finds.
  const isAway = useSyncExternalStore(onCamera, isCameraAway)
  // During a security check a picture is accepted only while the camera is away, as the operator
  // would otherwise have no way in.
  const takesPictures = !mode.securityCheck || isAway

  const guard = useTapGuard(1000)
  // While an event loads or a sheet waits for an answer, neither Close nor the back key may take
  // the screen away.
  const canLeave = isReady || state.name === 'reading'
  useBackKey(() => !canLeave)

  // The gallery checks are tested first, since a mode may have `securityCheck` on as well and
  // would then end at `Main` instead of the screen it came from. With an event in use the way out
  // is `Main`, otherwise the landing screen.
  function close() {
    if (mode.securityCheckGalleryManage || mode.securityCheckGalleryPending) goBack()
    else if (asksForOwnCode(mode)) reset('Main', {})
    else reset('Landingscreen')
  }

  const { title } = findTexts(mode)
  const camera = cameraComponent()
  return (
    <main className={css.screen}>
      {camera}
      <header className={css.header}>
        <Tile label={t('LABEL_CLOSE')} icon="close" disabled={!canLeave} onPress={() => guard(close)} />
        {title && <h1>{t(title)}</h1>}
      </header>
      <Viewfinder state={state} mode={mode} hasCamera={!!camera} />
      <footer className={css.buttons}>
        <button
          type="button"
          aria-label={t('LABEL_SWITCH_CAMERA')}
          disabled={!isReady}
          onClick={() => setSide(side === CameraType.BACK ? CameraType.FRONT : CameraType.BACK)}
        >
          <Icon name="switch_camera" />
        </button>
        {takesPictures && (
          <button type="button" disabled={!isReady} onClick={() => guard(pickPicture)}>
            <Icon name="picture" />
            {t('BARCODE_SCANNING_FROM_GALLERY')}
          </button>
        )}
      </footer>
      <ScannerSheets state={state} onStation={startStation} onClose={scanAgain} />
    </main>
  )
}
