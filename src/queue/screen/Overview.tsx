import { useEffect, useState } from 'react'
import { getNameFromPath, isReel } from '../../core/media/fileTypes.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { isConnected } from '../../platform/internet/network.ts'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { createAWSClient, getAWSConfig, listAWSObjects } from '../bucket.ts'
import css from './QueueScreen.module.css'
import type { countPending } from './rows.ts'
import { channels } from './tables.ts'

type Props = {
  show: boolean
  /** How many files the booth's own gallery has. */
  inApp: number
  pending: ReturnType<typeof countPending>
  onClose: () => void
}

/** How many files there are, here and online, and how much is still on its way. */
export function Overview({ show, inApp, pending, onClose }: Props) {
  const { t } = useTranslation()
  const online = useOnlineCount(show)
  const counts = [
    [t('QUEUE_WEBGALLERY'), online],
    [t('QUEUE_IN_APP'), inApp],
    ...Object.entries(channels).map(([action, { pending: title }]) => [
      t(title),
      pending[action as keyof typeof pending],
    ]),
  ]
  return (
    <SettingsBottomSheet
      infoWindow
      show={show}
      title={t('QUEUE_OVERVIEW_TITLE')}
      infoComponent={
        <dl className={css.counts}>
          {counts.map(([title, count]) => (
            <div key={title}>
              <dt>{title}</dt>
              <dd>{count}</dd>
            </div>
          ))}
        </dl>
      }
      infoButtons={[{ title: t('BTN_DONE'), onPress: onClose }]}
      onClose={onClose}
    />
  )
}

/** Asked for when the screen opens, so that a number is there at once, and again with the overview. */
function useOnlineCount(show: boolean) {
  const [count, setCount] = useState(0)
  useEffect(() => {
    countOnline().then((next) => next !== undefined && setCount(next))
  }, [show])
  return count
}

/** Nothing when the storage can't be asked. */
async function countOnline() {
  const bucket = isConnected() ? getAWSConfig() : undefined
  const client = bucket && createAWSClient(bucket.region)
  const objects = client && (await listAWSObjects(client, bucket.bucketID, bucket.prefix))
  return objects?.filter(({ Key }) => !isReel(getNameFromPath(Key))).length
}
