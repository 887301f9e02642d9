import { updatePreferences } from '../../core/preferences.ts'
import { applyChanges, type SettingChange } from './applyChanges.ts'

/** Changes the settings of the open event on this device, whoever wants it: an operator here, another device, an upload. */
export class UpdatingEventData {
  static readonly shared = new UpdatingEventData()

  /** True until shortly after the last run's end. */
  isProcesssing = false

  /** The record has the changes when this returns. Settles once their files and scenes are there, too, or can't be had. */
  async updateEventData(changes: readonly SettingChange[]): Promise<void> {
    updatePreferences((now) => applyChanges(now, changes))
  }
}
