import { useEffect, useEffectEvent, useState } from 'react'
import { Run } from '../../core/clock.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { Loader } from '../../ui/Loader.tsx'
import { QRCode } from '../../ui/QRCode.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { useUnderWay } from '../../ui/touch/underWay.ts'
import { FORGOTTEN, useIdle } from '../../ui/touch/useIdle.ts'
import css from './GoogleSignIn.module.css'
import { type SignInCode, type SignInEnd, signIn } from './googleAccount.ts'

type Props = {
  show: boolean
  onSignedIn: () => void
  /** 'cancelled' here or on the phone, 'unavailable' when Google can't be reached, or else Google's own word. */
  onFailure: (code: string) => void
}

/** Signs the operator in to Google Drive, with the help of their phone. The caller hides it at either end. */
export function GoogleSignIn({ show, onSignedIn, onFailure }: Props) {
  const { t } = useTranslation()
  const [code, setCode] = useState<SignInCode>()
  const finish = useEffectEvent((end: SignInEnd) => (end.ok ? onSignedIn() : onFailure(end.code)))
  useEffect(() => {
    if (!show) return
    const run = new Run()
    signIn(run, setCode).then((end) => {
      if (!run.signal.aborted) finish(end)
    })
    return () => {
      run.cancel()
      setCode(undefined)
    }
  }, [show])

  const cancel = () => onFailure('cancelled')
  // Whoever signs in is busy with the phone, and touches nothing here.
  useUnderWay(show)
  useIdle(show, FORGOTTEN, cancel)

  return (
    <SettingsBottomSheet
      infoWindow
      show={show}
      title={t('SETTING_CLOUD_DRIVE_ALERT_BTN')}
      infoComponent={<div className={css.place}>{code ? <Steps {...code} /> : <Loader big />}</div>}
      onClose={cancel}
    />
  )
}

function Steps({ text, address }: SignInCode) {
  const { t } = useTranslation()
  return (
    <>
      <QRCode text={address} className={css.qr} />
      <div className={css.steps}>
        <span>{t('GOOGLE_SIGN_IN_SCAN')}</span>
        <strong className={css.address}>{address.replace(/^https?:\/\/(www\.)?/, '')}</strong>
        <span>{t('GOOGLE_SIGN_IN_CODE')}</span>
        <strong className={css.code}>{text}</strong>
        <span>{t('GOOGLE_SIGN_IN_GO_ON')}</span>
      </div>
    </>
  )
}
