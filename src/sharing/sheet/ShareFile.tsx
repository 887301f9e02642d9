import { useState } from 'react'
import { useNews } from '../../core/hooks/useAnswer.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { copyToDrive, listDrives } from '../../platform/devices/drives.ts'
import { goBack } from '../../shell/navigation.ts'
import type { Routes } from '../../shell/screens.ts'
import { GuestButton } from '../../ui/guests/GuestButton.tsx'
import { Loader } from '../../ui/Loader.tsx'
import { ShareSheet } from './ShareSheet.tsx'

const texts = {
  ready: 'SHARE_STICK_READY',
  copying: 'SHARE_STICK_COPYING',
  failed: 'SHARE_STICK_FAILED',
  done: 'SHARE_STICK_DONE',
} as const

/** Hands over the file itself, on a stick that the guest has plugged in. It needs no internet. */
export function ShareFile({ path }: Routes['ShareFile']) {
  const { t } = useTranslation()
  const [stage, setStage] = useState<keyof typeof texts>('ready')
  const drives = useNews(listDrives)

  async function copyTo(drive: string) {
    setStage('copying')
    const done = await copyToDrive(path, drive)
    if (!done.ok) debugLog(`Sharing Page, general sharing - Error: ${done.reason}`)
    setStage(done.ok ? 'done' : 'failed')
  }

  return (
    <ShareSheet title={t('SHARE_AIRDROP')}>
      {stage === 'copying' && <Loader big />}
      <p role="status">{t(stage === 'ready' && drives?.length === 0 ? 'SHARE_STICK_MISSING' : texts[stage])}</p>
      {stage === 'done' ? (
        <GuestButton onPress={goBack}>{t('BTN_OK')}</GuestButton>
      ) : (
        stage !== 'copying' &&
        drives?.map((drive) => (
          <GuestButton key={drive} onPress={() => copyTo(drive)}>
            {t('SHARE_STICK_COPY')} {drive}
          </GuestButton>
        ))
      )}
    </ShareSheet>
  )
}
