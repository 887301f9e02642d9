import { useState } from 'react'
import { usePreference } from '../../../core/preferences.ts'
import { dataUploader } from '../../../event/sync/dataUploader.ts'
import { languagePart, useTranslation } from '../../../i18n/i18n.ts'
import { assetPath, fileAddress } from '../../../platform/files.ts'
import { Icon } from '../../../ui/Icon.tsx'
import { ABANDONED, useIdle } from '../../../ui/touch/useIdle.ts'
import css from './LanguageChoice.module.css'

/** Each has its picture among the assets. */
const flags = { 'en-US': 'English', 'es-ES': 'Español', 'pt-BR': 'Português' }
type Flag = keyof typeof flags

/** An event may also speak a language without a region, or one that has no flag. */
const chooseFlag = (language?: string) => codes.find((code) => languagePart(code) === languagePart(language)) ?? 'en-US'
const codes = Object.keys(flags) as Flag[]

/** Guests choose the booth's language by its flag. */
export function LanguageChoice({ className }: { className?: string }) {
  const language = usePreference('language')
  const { t } = useTranslation()
  const [isOpen, setOpen] = useState(false)
  const close = () => setOpen(false)
  useIdle(isOpen, ABANDONED, close)

  function speak(val: Flag) {
    close()
    dataUploader([{ key: 'language', val }])
  }

  return (
    <>
      <button
        type="button"
        aria-label={t('SETTINGS_LANGUAGE')}
        aria-expanded={isOpen}
        className={className}
        onClick={() => setOpen(!isOpen)}
      >
        <FlagPicture flag={chooseFlag(language)} />
        <Icon name={isOpen ? 'arrow_up' : 'arrow_down'} size={20} />
      </button>
      {isOpen && (
        <>
          <button type="button" aria-label={t('LABEL_CLOSE')} className={css.outside} onClick={close} />
          <div className={css.flags}>
            {codes
              .filter((code) => code !== language)
              .map((flag) => (
                <button key={flag} type="button" onClick={() => speak(flag)}>
                  <FlagPicture flag={flag} />
                </button>
              ))}
          </div>
        </>
      )}
    </>
  )
}

const FlagPicture = ({ flag }: { flag: Flag }) => (
  <img src={fileAddress(assetPath(`img/flags/${flag}.svg`))} alt={flags[flag]} className={css.flag} />
)
