import { after, ofDevice, sleep } from '../../core/clock.ts'
import { isSameEvent } from '../../core/internet/backend.ts'
import { createListeners } from '../../core/listeners.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { isGuestBusy, whenNoGuest } from '../../shell/guests.ts'
import { applyChanges, type SettingChange } from './applyChanges.ts'
import { deleteUnnamed, findCleared } from './clearedFiles.ts'
import { fetchFields } from './fetchFields.ts'

type Changes = readonly SettingChange[]

/** A run that takes longer, such as one for a film on a slow line, lets the others go on. */
const PATIENCE = 10_000

/** Changes the settings of the open event on this device, whoever wants it: an operator here, another device, an upload. */
export class UpdatingEventData {
  static readonly shared = new UpdatingEventData()

  /** True until shortly after the last run's end. */
  isProcesssing = false

  private runs = 0
  private last: Promise<unknown> = Promise.resolve()
  private readonly applied = createListeners<[changes: Changes]>()

  /** Calls the listener with all changes from now on. Answers the function that removes it. */
  readonly onChanges = this.applied.add

  /** The record has the changes when this returns. Settles once their files and scenes are there, too, or can't be had. */
  async updateEventData(changes: Changes): Promise<void> {
    this.isProcesssing = true
    const before = readPreferences()
    this.apply(changes)
    await this.complete(changes, findCleared(before, readPreferences()))
  }

  /**
   * Fetches what follows from changes that the record has, one run after another. Files that were cleared go last, and not
   * before the guests who may have chosen them.
   */
  async complete(changes: Changes, cleared: readonly string[] = []): Promise<void> {
    this.runs++
    this.isProcesssing = true
    const event = readPreferences()
    const isOpen = () => isSameEvent(event, readPreferences())
    const clear = async () => {
      if (isOpen()) await deleteUnnamed(cleared)
    }
    const turn = this.last
    const run = turn
      .then(async () => {
        if (isOpen()) await fetchFields(changes)
        if (isGuestBusy()) whenNoGuest(clear)
        else await clear()
      })
      .catch((error) => debugLog(`Error completing changes of settings: ${error}`))
    this.last = turn.then(() => Promise.race([run, sleep(ofDevice(PATIENCE))]))
    this.last.then(() => after(250, () => this.leave()))
    await run
  }

  /** One that can't be applied costs no other. */
  private apply(changes: Changes) {
    try {
      updatePreferences((now) => applyChanges(now, changes))
      this.applied.tell(changes)
    } catch (error) {
      debugLog(`Error changing ${changes.map(({ key }) => key).join(', ')}: ${error}`)
      if (changes.length > 1) for (const change of changes) this.apply([change])
    }
  }

  private leave() {
    this.runs--
    this.isProcesssing = this.runs > 0
  }

  /** Settles when no run is under way any more, or after a while. */
  end() {
    return this.last
  }
}
