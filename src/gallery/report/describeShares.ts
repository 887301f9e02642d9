/*
 * Turns either shape of the statistics into plain text lines for the report, and tells the shapes
 * apart by `session_data`. Shares without a way, and files without a recipient, give no line.
 */
import { getTypeFromPath } from '../../core/media/mediaNames.ts'
import { parseList } from '../../core/values/json.ts'
import type { StatEntry } from '../../statistics/entries.ts'
import type { OfflineStatsFileEntry } from '../../statistics/record.ts'
import type { Statistics } from '../../statistics/stored.ts'

/** The report's lines: one for each share, or for each file that somebody got when the event is an older backend's. */
export const describeShares = (statistics: Statistics) =>
  'session_data' in statistics
    ? statistics.session_data.data
        .filter(({ email, telephone }) => email.length + telephone.length > 0)
        .map(describeFile)
    : statistics.filter(({ sharing }) => sharing).map(describeEntry)

/**
 * For these the way alone is told, in capitals, even if recipients are stored.
 */
const withoutRecipients = ['qr', 'general', 'printed']

/**
 * Recipients are stored as JSON: `["+1","+2"]` sent by `sms` ends the line with `sms: +1,+2`.
 */
function describeEntry({ file, session_type, sharing, recipients }: StatEntry) {
  const way = withoutRecipients.includes(sharing)
    ? sharing.toUpperCase()
    : `${sharing}: ${parseList(recipients).join()}`
  return `${file} - ${session_type} - ${way}`
}

function describeFile({ filename, email, telephone }: OfflineStatsFileEntry) {
  const name = (way: string, recipients: readonly string[]) =>
    recipients.length ? ` - ${way}: [${recipients.map((recipient) => `"${recipient}"`).join(', ')}]` : ''
  return `${filename} - ${getTypeFromPath(filename)}${name('Email', email)}${name('Phone', telephone)}`
}
