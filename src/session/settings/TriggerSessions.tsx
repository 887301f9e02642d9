/*
 * Shows the rows of the trigger page and replaces how three of them are edited: a wheel whose
 * number is stored as text, a switch that is logged, and a file row with its own button text.
 */
import { sendLogEvent } from '../../core/internet/analytics.ts'
import { t } from '../../i18n/i18n.ts'
import { fileSettingOf } from '../../settings/files/fileSetting.ts'
import { type Edits, set, wheel } from '../../settings/page/editors.ts'
import { RowsPage } from '../../settings/page/RowsPage.tsx'
import type { PageProps } from '../../settings/registry.ts'

const edits: Edits = {
  '360_start_offset': wheel({
    sheet: () => ({ title: t('SETTING_TRIGGERS_360_START_OFFSET'), scrollWheelType: undefined }),
    save: (row, degrees) => set(row, String(degrees)),
  }),
  // The value is the one before the tap, so only switching on is logged.
  use_qr_to_start: (row, isOn) => {
    if (!isOn) sendLogEvent('qr_start_enabled')
    return set(row, !isOn)
  },
  add_trigger_background: () => ({
    file: { ...fileSettingOf({ key: 'add_trigger_background' }), buttonText: t('SETTINGS_TRIGGERS_BG_BUTTON') },
  }),
}

/** What starts a session without a tap, and what the booth shows until then. */
export const TriggerSessions = (props: PageProps) => <RowsPage {...props} edits={edits} />
