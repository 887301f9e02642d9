/*
 * Shows the queue in three tabs and lets the operator act on it. The stored queue is flattened
 * into rows; these feed the pending counts and the transfers, and together with the transfers'
 * busy flag they are sorted into the tabs. Actions build a changed queue with the functions of
 * edits.ts, which is then either stored or handed to the transfers to be sent. The failed tab has
 * a second mode in which rows are chosen for deletion, and header, taps and footer all follow it.
 */
import { useMemo, useState } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import { goBack, reset } from '../../shell/navigation.ts'
import type { Routes } from '../../shell/screens.ts'
import { SettingsHeader } from '../../ui/header/SettingsHeader.tsx'
import { RowList } from '../../ui/lists/RowList.tsx'
import { useSelection } from '../../ui/lists/useSelection.ts'
import { SettingsTabMenu } from '../../ui/page/SettingsTabMenu.tsx'
import { useUnderWay } from '../../ui/touch/underWay.ts'
import { useTapGuard } from '../../ui/touch/useTapGuard.ts'
import { readQueue, setQueue, useQueue } from '../records.ts'
import { deleteFromQueue, reUploadSocialAction, reuploadAllFiles } from './edits.ts'
import { ListElement } from './ListElement.tsx'
import { Overview } from './Overview.tsx'
import { type Question, QuestionSheet } from './QuestionSheet.tsx'
import { QueueFooter } from './QueueFooter.tsx'
import css from './QueueScreen.module.css'
import { countPending, isUpload, listRows, type QueueRow, sortIntoTabs } from './rows.ts'
import { type Tab, tabs } from './tables.ts'
import { UploadsDisabled } from './UploadsDisabled.tsx'
import { useGallerySizes } from './useGallerySizes.ts'
import { useTransfers } from './useTransfers.ts'

/** What waits to be sent, what went out, and what failed and why. */
export function QueueScreen({ navBackOnClose }: Routes['Queue']) {
  const { t } = useTranslation()
  const { queue } = useQueue()
  // Kept until the queue changes, since the counts and lists below are worked out anew for each
  // new array.
  const rows = useMemo(() => listRows(queue ?? []), [queue])
  const pending = useMemo(() => countPending(rows), [rows])
  const uploads = useTransfers(rows)
  // Depends on busy too: an upload that awaits its confirmation counts as successful during a run
  // and as pending after it.
  const lists = useMemo(() => sortIntoTabs(rows, uploads.busy), [rows, uploads.busy])
  const gallery = useGallerySizes()
  const [activeTab, setActiveTab] = useState<Tab>('successful')
  const [question, setQuestion] = useState<Question>()
  const [overviewOpen, setOverviewOpen] = useState(false)
  const selection = useSelection(lists.failed)
  const guard = useTapGuard(1000)
  useUnderWay(uploads.sending)

  const isFailedTab = activeTab === 'failed'
  // Without a value no rows are being chosen. An empty array is truthy, so the mode goes on when
  // the last row is unchosen.
  const selected = isFailedTab ? selection.selected : undefined
  const list = lists[activeTab]

  // During choosing this leaves that mode and not the screen. Otherwise it goes back if asked to,
  // and to the main screen when there is nothing to go back to.
  function close() {
    if (selected) selection.end()
    else if (!navBackOnClose || !goBack()) reset('Main', {})
  }

  function confirm(question: Question) {
    // Read afresh, because a run may have changed the queue since the question was drawn. Edits
    // based on an older copy would undo what the run has noted.
    const queue = readQueue() ?? []
    // Returns early so that the failed tab stays open; the two other answers start sending and
    // switch to the pending tab to show it.
    if (question.ask === 'delete') return setQueue(deleteFromQueue(queue, [question.row]))
    if (question.ask === 'resend') uploads.sendAgain(reUploadSocialAction(queue, question.row))
    else uploads.reupload(reuploadAllFiles(queue, isFailedTab))
    setActiveTab('pending')
  }

  function deleteSelectedFiles() {
    // Chosen rows whose error has gone meanwhile are kept by deleteFromQueue, so a message that
    // went out after all stays listed.
    setQueue(deleteFromQueue(readQueue() ?? [], selected ?? []))
    selection.end()
  }

  // Without a tap the row is drawn as a plain block. That holds for pending rows, for uploads in
  // the successful tab, and for failed rows outside choosing, where the error line takes the tap.
  function getTap(row: QueueRow) {
    if (selected) return selection.toggle
    return activeTab === 'successful' && !isUpload(row) ? () => setQuestion({ ask: 'resend', row }) : undefined
  }

  return (
    <main className={css.page}>
      <SettingsHeader
        title={t(selected ? 'QUEUE_NAV_DELETE_TITLE' : 'MENU_QUEUE')}
        enableClose
        closeArrow={!selected}
        onClose={() => guard(close)}
        enableDelete={isFailedTab && !selected && list.length > 0}
        onDelete={selection.begin}
        enableSelectAll={!!selected}
        allSelected={selection.allSelected}
        onConfirm={selection.toggleAll}
        enableOverview={!selected}
        onOverview={() => setOverviewOpen(true)}
      />
      <SettingsTabMenu
        menuItems={[
          { value: 'pending', label: withCount(t('QUEUE_TAB_PENDING'), lists.pending) },
          { value: 'successful', label: t('QUEUE_TAB_SUCCESS') },
          { value: 'failed', label: withCount(t('QUEUE_TAB_FAILED'), lists.failed) },
        ]}
        activeTab={activeTab}
        activeItemChanged={setActiveTab}
      />
      <h2 className={css.total}>{`${t(tabs[activeTab].title)}: ${list.filter(isUpload).length}`}</h2>
      <RowList
        key={activeTab}
        rows={list}
        rowHeight={108}
        drawRow={(row) => (
          <ListElement
            activeTab={activeTab}
            file={row}
            size={gallery.sizeOf(row.path)}
            progressPercentage={activeTab === 'pending' ? (uploads.progress[row.path] ?? 0) : undefined}
            selected={selected && selection.isSelected(row)}
            onSelect={getTap(row)}
            showDeleteAlert={isFailedTab ? () => setQuestion({ ask: 'delete', row }) : undefined}
          />
        )}
      />
      <QueueFooter
        activeTab={activeTab}
        uploads={uploads}
        isPending={Object.values(pending).some(Boolean)}
        hasFiles={isFailedTab ? list.length > 0 : gallery.count > 0}
        selected={selected?.length}
        onReupload={() => setQuestion({ ask: 'reupload' })}
        onDelete={deleteSelectedFiles}
      />
      <QuestionSheet question={question} onConfirm={confirm} onClose={() => setQuestion(undefined)} />
      <Overview show={overviewOpen} inApp={gallery.count} pending={pending} onClose={() => setOverviewOpen(false)} />
      <UploadsDisabled />
    </main>
  )
}

/**
 * Counts messages too, whereas the heading over the list counts uploads alone: a failed upload
 * with two failed messages gives "Failed (3)" and a total of 1. An empty list shows no number.
 */
const withCount = (label: string, { length }: readonly QueueRow[]) => (length ? `${label} (${length})` : label)
