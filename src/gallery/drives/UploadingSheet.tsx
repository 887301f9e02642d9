import { useTranslation } from '../../i18n/i18n.ts'
import { LoaderSheet } from '../../ui/sheet/LoaderSheet.tsx'
import type { UploadProgress } from './uploadFiles.ts'

export function UploadingSheet({ show, progress }: { show: boolean; progress?: UploadProgress }) {
  const { t } = useTranslation()
  const count = progress ? `${progress.completed}/${progress.total}` : ''
  return <LoaderSheet title={`${t('SETTINGS_CLOUD_DRIVE_UPLOADING')}.. ${count}`} show={show} />
}
