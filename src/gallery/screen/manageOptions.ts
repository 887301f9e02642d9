/*
 * Chooses the entries of the manage menu from the sync mode and from whether this is a station.
 * Each entry pairs an action with its title and icon.
 */
import type { TextKey } from '../../i18n/i18n.ts'
import type { IconName } from '../../ui/Icon.tsx'
import type { Sync } from '../sync/useSync.tsx'

type Option = { action: 'remove' | 'sync' | 'adjustView'; title: TextKey; icon: IconName }

const remove: Option = { action: 'remove', title: 'GALLERY_REMOVE', icon: 'trash' }
const adjustView: Option = { action: 'adjustView', title: 'GALLERY_ADJUST_VIEW_TITLE', icon: 'layout' }

/** What the operator can do with the gallery. Nothing is removed while others' files come in. */
export function getManageOptions(mode: Sync['mode'], isStation: boolean): Option[] {
  const sync = (title: TextKey): Option => ({ action: 'sync', title, icon: 'refresh' })
  // Checked before the mode, because a station gets no removal in either case: 'local' gives the
  // disabling title, no mode the enabling one.
  if (isStation) return [sync(mode ? 'GALLERY_LOCAL_SYNC_DISABLE' : 'GALLERY_LOCAL_SYNC'), adjustView]
  if (mode) return [sync('GALLERY_DISABLE_DOWNLOAD_CLOUD'), adjustView]
  return [remove, sync('GALLERY_ENABLE_DOWNLOAD_CLOUD'), adjustView]
}
