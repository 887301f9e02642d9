/*
 * Asks for internet first, then lets the operator pick a channel, hands the pick to the shared
 * queue and shows a loader for a moment. One `sheet` state decides which of the three sheets is
 * open, so two can't show together, and undefined closes them all. A pick comes back as its
 * translated title, so `send` finds the kinds by comparing texts.
 */
import { useState } from 'react'
import { after } from '../../core/clock.ts'
import { SharingAction } from '../../core/enums.ts'
import { internetConnection } from '../../core/internet/network.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { ErrorSheet } from '../../ui/sheet/ErrorSheet.tsx'
import { LoaderSheet } from '../../ui/sheet/LoaderSheet.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { SendOutQueue } from '../SendOutQueue.ts'
import { channels } from './tables.ts'

/** `checkSendOut` lets the operator choose what goes out now. The screen draws `sendOutSheets`. */
export function useSendOut() {
  const { t } = useTranslation()
  const [checking, setChecking] = useState(false)
  const [sheet, setSheet] = useState<'channels' | 'offline' | 'sending'>()
  const [chosen, setChosen] = useState('')
  const hide = () => setSheet(undefined)

  async function checkSendOut() {
    setChecking(true)
    const online = await internetConnection()
    setChecking(false)
    setSheet(online ? 'channels' : 'offline')
  }

  function send(title: string) {
    const kinds = Object.values(SharingAction)
    // Without its file online no message goes out, so whoever wants the gallery gets all.
    const isAsked = (kind: SharingAction) => t(channels[kind].label) === title
    // Each kind whose label reads like the title goes out, so two kinds with the same label go
    // together.
    SendOutQueue.shared.sendOutQueue(title === t('QUEUE_GALLERY') ? kinds : kinds.filter(isAsked))
    setChosen(title)
    setSheet('sending')
    // The loader closes by the clock: nothing here waits for the queue to finish.
    after(2000, hide)
  }

  const sendOutSheets = (
    <>
      <SettingsBottomSheet
        iconList
        show={sheet === 'channels'}
        title={t('QUEUE_SEND_OUT_TITLE')}
        options={Object.values(channels).map(({ label, icon }) => ({ title: t(label), icon }))}
        onConfirm={send}
        onClose={hide}
      />
      <ErrorSheet text={t('ALERT_NO_INTERNET_ALT')} show={sheet === 'offline'} onClose={hide} />
      <LoaderSheet show={sheet === 'sending'} title={`${t('QUEUE_SENDING_OUT')} ${chosen}...`} />
    </>
  )
  return { checking, checkSendOut, sendOutSheets }
}
