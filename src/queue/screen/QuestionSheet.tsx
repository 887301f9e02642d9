/*
 * Asks the operator to confirm an action and hands the same question back on a yes. It keeps no
 * state: the sheet shows as long as the caller passes a question.
 */
import { type TextKey, useTranslation } from '../../i18n/i18n.ts'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import type { QueueRow } from './rows.ts'

/** What the operator is asked to confirm. */
export type Question = { ask: 'reupload' } | { ask: 'resend' | 'delete'; row: QueueRow }

const texts: Record<Question['ask'], [title: TextKey, text: TextKey]> = {
  reupload: ['QUEUE_ALERT_REUPLOAD_ALL_TITLE', 'QUEUE_ALERT_REUPLOAD_ALL_TEXT'],
  resend: ['QUEUE_ALERT_REUPLOAD_ALL_TITLE', 'QUEUE_ALERT_RESEND_ITEM'],
  delete: ['QUEUE_ALERT_DELETE_FROM_QUEUE_TITLE', 'QUEUE_ALERT_DELETE_FROM_QUEUE_TEXT'],
}

type Props = { question?: Question; onConfirm: (question: Question) => void; onClose: () => void }

export function QuestionSheet({ question, onConfirm, onClose }: Props) {
  const { t } = useTranslation()
  // The sheet is rendered while closed too and needs some text then, so the reupload texts fill
  // in.
  const [title, text] = texts[question?.ask ?? 'reupload']
  return (
    <SettingsBottomSheet
      alert
      show={!!question}
      title={t(title)}
      value={t(text)}
      confirmAlertStyle={question?.ask === 'delete'}
      onConfirm={() => {
        // Closing clears the caller's question, but this handler still holds the one it was drawn
        // with.
        onClose()
        if (question) onConfirm(question)
      }}
      onClose={onClose}
    />
  )
}
