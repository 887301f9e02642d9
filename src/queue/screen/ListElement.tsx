/*
 * Draws one request as a row. The request's action picks the icon and label from the channel
 * table, the active tab gives the status text, and size and progress come in ready to show. The
 * taps that are passed in decide the shape: with onSelect the whole row is one button, without it
 * a plain block in which the error line can be a button of its own.
 */
import type { CSSProperties } from 'react'
import { SharingAction } from '../../core/enums.ts'
import { isVideo, thumbnailName } from '../../core/media/fileTypes.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { externalFiles, fileAddress } from '../../platform/files.ts'
import { Icon } from '../../ui/Icon.tsx'
import css from './ListElement.module.css'
import { getErrorText, type QueueRow } from './rows.ts'
import { channels, type Tab, tabs } from './tables.ts'

type Props = {
  activeTab: Tab
  file: QueueRow
  size: string
  /** How much of the file is online. Without a value there is no bar. */
  progressPercentage?: number
  /**
   * Goes to aria-pressed as it is, so without a value the row isn't announced as a toggle.
   */
  selected?: boolean
  /** A tap on the row. */
  onSelect?: (row: QueueRow) => void
  /** A tap on the reason for which it failed. */
  showDeleteAlert?: (row: QueueRow) => void
}

/** One request of the queue: the file, what is to become of it, for whom, and how far that has come. */
export function ListElement({ activeTab, file, size, progressPercentage, selected, ...taps }: Props) {
  const { t } = useTranslation()
  const { path, share } = file
  const { onSelect, showDeleteAlert } = taps
  const channel = channels[share.action]
  // A request without a recipient, such as an upload, gets no recipient line at all.
  const recipient = share.action === SharingAction.email ? share.email : share.phoneNr
  // Used in both branches below, inside the delete button or bare. A request without an error
  // still gets this line, with the text that there is none.
  const error = <Line label={t('QUEUE_ERROR')} value={getErrorText(share.error)} />

  const content = (
    <>
      <span className={css.preview}>
        <Icon name={isVideo(path) ? 'video' : 'picture'} />
        <img
          src={fileAddress(`${externalFiles}/gallery/thumbnails/${thumbnailName(path)}`)}
          alt=""
          decoding="async"
          onError={({ currentTarget }) => {
            // A thumbnail that can't be loaded gives way to the icon beside it instead of a broken
            // image.
            currentTarget.hidden = true
          }}
        />
      </span>
      <b className={css.name}>{path}</b>
      <span className={css.channel}>
        <Icon name={channel.icon} size={16} />
        {t(channel.label)}
      </span>
      <span className={css.lines}>
        <Line label={t('QUEUE_STATUS')} value={t(tabs[activeTab].label)} alarming={activeTab === 'failed'} />
        <Line label={t('QUEUE_FILE_SIZE')} value={size} />
        {showDeleteAlert && !onSelect ? (
          <button type="button" className={css.error} onClick={() => showDeleteAlert(file)}>
            {error}
            <Icon name="trash" size={20} />
          </button>
        ) : (
          error
        )}
        {recipient && <Line label={t(channel.label)} value={recipient} />}
      </span>
      {progressPercentage !== undefined && (
        <span className={css.progress} style={{ '--done': `${progressPercentage}%` } as CSSProperties} />
      )}
    </>
  )
  // Buttons must not be nested. The error button is drawn just when onSelect is missing, which is
  // when the row itself is no button.
  if (!onSelect) return <div className={css.row}>{content}</div>
  return (
    <button type="button" className={css.row} aria-pressed={selected} onClick={() => onSelect(file)}>
      {content}
    </button>
  )
}

const Line = ({ label, value, alarming }: { label: string; value: string; alarming?: boolean }) => (
  <span className={css.line}>
    <span>{label}</span>
    <span className={alarming ? css.alarming : undefined}>{value}</span>
  </span>
)
