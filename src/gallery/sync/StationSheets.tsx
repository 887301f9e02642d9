/*
 * Renders one sheet for each thing the gallery may have to say about its station, and `shown`
 * decides which of them is open. As it is a single name, two can't be open together, and undefined
 * closes them all. Closing is left to the owner through onClose.
 */
import { type TextKey, useTranslation } from '../../i18n/i18n.ts'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'

/**
 * Each key is also a value of `shown`, so a new entry gets its sheet without further code.
 * `satisfies` checks the text keys yet keeps the exact names for the type below.
 */
const notices = {
  notice: { title: 'GALLERY_SYNC_TITLE', text: 'DROVANA_LOCAL_SYNC_ALERT' },
  notJoined: { title: 'ALERT_ERROR', text: 'ALERT_NO_INTERNET_ALT' },
  notLoaded: { title: 'ALERT_ERROR', text: 'DROVANA_URL_ERROR' },
} satisfies Record<string, { title: TextKey; text: TextKey }>

type Notice = keyof typeof notices
export type SheetName = Notice | 'reconnecting'

/** What the gallery tells of its station. Who doesn't want to wait for the network closes that sheet too. */
export function StationSheets({ shown, onClose }: { shown?: SheetName; onClose: () => void }) {
  const { t } = useTranslation()
  return (
    <>
      <SettingsBottomSheet
        loader
        show={shown === 'reconnecting'}
        title={`${t('DROVANA_RECONNECTING')}…`}
        onClose={onClose}
      />
      {(Object.keys(notices) as Notice[]).map((name) => (
        <SettingsBottomSheet
          key={name}
          infoWindow
          show={shown === name}
          title={t(notices[name].title)}
          value={t(notices[name].text)}
          infoButtons={[{ title: t('BTN_OK'), onPress: onClose }]}
          onClose={onClose}
        />
      ))}
    </>
  )
}
