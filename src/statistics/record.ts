// The statistics of the older backend's events: one record with totals and what became of each file.
import { date } from '../core/clock.ts'
import { getNameFromPath } from '../core/media/fileTypes.ts'
import { type Share, type ShareKind, typeWord } from './share.ts'

type Total =
  | 'cancelled_sessions'
  | 'shares_sms'
  | 'total_sessions'
  | 'shares_whatsapp'
  | 'shares_qr'
  | 'shares_general'
  | 'shares_email'

/**
 * The recipients and the two counters grow with later shares. The other fields are set when the
 * entry is made and stay as they are.
 */
export type OfflineStatsFileEntry = {
  email: readonly string[]
  telephone: readonly string[]
  filename: string
  sharingType: string
  totalQr: number
  totalGeneral: number
  status: string
  type: string
  message: string
  date: string
}

/**
 * The key `session_data` also tells this form from the list of entries when stored statistics are
 * changed.
 */
export type OfflineStatsRecord = {
  session_data: {
    version: 1
    station_id: number
    station_name: string
    totals: Readonly<Record<Total, number>>
    data: readonly OfflineStatsFileEntry[]
  }
}

/** What a share adds to: one of the totals, and its file's recipients or counter. */
const counted: {
  /**
   * Kinds that are missing here, such as "printed", add to no total, but can still give their file
   * an entry.
   */
  [Kind in ShareKind]?: { total: Total; to?: 'email' | 'telephone'; times?: 'totalQr' | 'totalGeneral' }
} = {
  Email: { total: 'shares_email', to: 'email' },
  SMS: { total: 'shares_sms', to: 'telephone' },
  Whatsapp: { total: 'shares_whatsapp', to: 'telephone' },
  QR: { total: 'shares_qr', times: 'totalQr' },
  General: { total: 'shares_general', times: 'totalGeneral' },
  Cancel: { total: 'cancelled_sessions' },
  NewSession: { total: 'total_sessions' },
}

/**
 * Gives a new record and leaves the old one alone, so a list of shares can be reduced over it.
 */
export function countShare({ session_data }: OfflineStatsRecord, share: Share): OfflineStatsRecord {
  const { total, to } = counted[share.kind] ?? {}
  const { totals } = session_data
  // A message without a recipient isn't counted: "Email" with an empty address leaves
  // `shares_email` as it is, while "QR" needs no recipient.
  const counts = total && (!to || share.recipient)
  return {
    session_data: {
      ...session_data,
      totals: counts ? { ...totals, [total]: totals[total] + 1 } : totals,
      data: countForFile(session_data.data, share),
    },
  }
}

/**
 * The same list comes back for shares that concern a session or have no path.
 */
function countForFile(files: readonly OfflineStatsFileEntry[], { path, kind, recipient }: Share) {
  if (!path || kind === 'Cancel' || kind === 'NewSession') return files
  const { to, times } = counted[kind] ?? {}
  const count = (file: OfflineStatsFileEntry): OfflineStatsFileEntry => {
    if (to && recipient) return { ...file, [to]: [...file[to], recipient] }
    return times ? { ...file, [times]: file[times] + 1 } : file
  }
  // Shares find their entry by name, without the folder. An empty kind skips that search and adds
  // an entry even if the name is there already.
  const filename = getNameFromPath(path)
  // The queue has an entry of its own for each of its files.
  if (kind && files.some((file) => file.filename === filename))
    return files.map((file) => (file.filename === filename ? count(file) : file))
  // For an animated GIF the word depends on the list: "photoBurst" if it comes by a share and
  // other entries exist, otherwise "gif".
  const file = {
    email: [],
    telephone: [],
    filename,
    sharingType: '',
    totalQr: 0,
    totalGeneral: 0,
    status: 'notDefined',
    type: typeWord(path, kind && files.length > 0 ? 'photoBurst' : 'gif'),
    message: '',
    date: date().toISOString(),
  }
  // The share that brought the file is counted in its new entry at once.
  return [...files, count(file)]
}

/**
 * Totals stay, since they tell what happened and not which files are left.
 */
export const withoutFile = ({ session_data }: OfflineStatsRecord, name: string): OfflineStatsRecord => ({
  session_data: { ...session_data, data: session_data.data.filter(({ filename }) => filename !== name) },
})
