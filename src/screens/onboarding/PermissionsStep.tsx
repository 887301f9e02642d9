import { useState } from 'react'
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { isRefusedForGood } from '../../platform/browser/permissions.ts'
import { SettingsHeader } from '../../ui/header/SettingsHeader.tsx'
import { StatusBarHeight } from '../../ui/header/StatusBarHeight.tsx'
import { SettingsFooter } from '../../ui/page/SettingsFooter.tsx'
import type { TapGuard } from '../../ui/touch/useTapGuard.ts'
import { BrowserHelp } from './BrowserHelp.tsx'
import { Permissions } from './Permissions.tsx'
import css from './PermissionsStep.module.css'
import page from './page.module.css'
import { checkAllPermissions, requestAllPermissions } from './permissions.ts'

const readMissing = async (..._after: unknown[]) => !(await checkAllPermissions())

type Props = { fromSettings?: boolean; guard: TapGuard; onEnd: () => void }

/** The last step before the main screen, and a page of its own for whoever comes from there. */
export function PermissionsStep({ fromSettings, guard, onEnd }: Props) {
  const { t } = useTranslation()
  const [refresh, setRefresh] = useState(false)
  const [helps, setHelps] = useState(false)
  const [taps, setTaps] = useState(0)
  const missing = useAnswer(readMissing, refresh, taps)
  const readAgain = () => setRefresh((before) => !before)

  async function requestAll() {
    // The browser wouldn't say a word.
    if (await isRefusedForGood('camera', 'microphone')) return setHelps(true)
    await requestAllPermissions()
    readAgain()
  }

  return (
    <main className={page.page}>
      {fromSettings ? (
        <SettingsHeader title={t('ONBOARDING_SETTINGS_TITLE')} subtitle={t('SETTINGS_TOOLS')} enableBack />
      ) : (
        <StatusBarHeight />
      )}
      <div className={`${css.body} ${fromSettings ? '' : css.welcome}`}>
        {!fromSettings && (
          <div className={page.titles}>
            <h1>{t('ONBOARDING_SCREEN_FINAL_TITLE')}</h1>
            <p>{t('ONBOARDING_SCREEN_FINAL_DESC')}</p>
          </div>
        )}
        <Permissions
          fromSettings={fromSettings}
          refresh={refresh}
          onAnswer={() => setTaps((before) => before + 1)}
          onRefused={() => setHelps(true)}
        />
      </div>
      <SettingsFooter
        topButtonText={t(
          !fromSettings
            ? 'ONBOARDING_BTN_GOOD'
            : missing
              ? 'WARNING_PERMISSION_NOT_GRANTED_OPEN'
              : 'SESSION_OVERLAY_SELECTOR_CLOSE',
        )}
        topButtonPress={() => guard(() => (fromSettings && missing ? setHelps(true) : onEnd()))}
        bottomButtonText={missing ? t('ONBOARDING_BTN_REQUEST') : ''}
        bottomButtonPress={() => guard(requestAll)}
        bottombuttonAltStyle
      />
      <BrowserHelp
        show={helps}
        onClose={() => {
          setHelps(false)
          readAgain()
        }}
      />
    </main>
  )
}
