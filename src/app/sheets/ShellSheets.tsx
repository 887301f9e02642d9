import { useTranslation } from '../../i18n/i18n.ts'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { useProgress } from './progress.ts'

/** The sheets that lie above every screen and belong to none. */
export function ShellSheets() {
  const { t } = useTranslation()
  const progress = useProgress()
  return (
    <SettingsBottomSheet
      loader
      loaderTextLeft
      disableClose
      show={!!progress}
      title={progress ? `${t(progress.title)}...` : ''}
      onClose={() => {}}
    />
  )
}
