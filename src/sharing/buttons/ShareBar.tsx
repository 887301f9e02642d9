import { chooseCustomBackground } from '../../branding/backgrounds/ScreenCustomBackground.tsx'
import { useFromPreferences, usePreference } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { isQueued } from '../../queue/records.ts'
import { GuestButton } from '../../ui/guests/GuestButton.tsx'
import { FlatListItem } from '../../ui/lists/FlatListItem.tsx'
import { usePrinterNotFound } from '../printer.tsx'
import type { SharingPageParams } from '../sharedResult.ts'
import css from './ShareBar.module.css'
import { ShareItem } from './ShareItem.tsx'
import { shareActions } from './shareActions.ts'
import { chooseShareButtons, type ShareButton } from './shareButtons.ts'

type Props = {
  result: SharingPageParams
  /** Told before a button acts: whether the guests now can't throw the file away any more. */
  onShare: (keeps: boolean) => void
  /** An experience's own background goes on behind it, which the colour of its words is made for. */
  isClear?: boolean
}

/** The ways to share a file, in a row. */
export const ShareBar = (props: Props) =>
  usePreference('drovanaStationMode') ? <StationBar {...props} /> : <Methods {...props} />

/** Files of a station are downloaded from there. */
function StationBar({ result }: Props) {
  const { t } = useTranslation()
  return (
    <footer className={css.station}>
      <GuestButton onPress={() => shareActions.showQrCodes(result)}>{t('DROVANA_GALLERY_BTN')}</GuestButton>
    </footer>
  )
}

function Methods({ result, onShare, isClear }: Props) {
  const { t } = useTranslation()
  const isPlain = !useFromPreferences((now) => chooseCustomBackground('sharing', now)) && !isClear
  const printerNotFound = usePrinterNotFound()
  const buttons = useFromPreferences((preferences) => {
    const facts = { ...result, preferences, isQueued: isQueued(result.mediaPath ?? '') }
    return chooseShareButtons(facts).filter(({ key }) => key !== 'print' || !printerNotFound)
  })

  function press({ key, action }: ShareButton) {
    onShare(key !== 'file_sharing')
    shareActions[action](result)
  }

  return (
    <footer className={`${css.bar} ${isPlain ? css.plain : ''}`}>
      {buttons.length > 0 && <h2 data-text>{t('SHARE_METHODS')}</h2>}
      <div className={css.row}>
        {buttons.map((button) => (
          <FlatListItem key={button.key} disableAnimation={result.fromGalleryItem}>
            <ShareItem button={button} onPress={() => press(button)} />
          </FlatListItem>
        ))}
      </div>
    </footer>
  )
}
