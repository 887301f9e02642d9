import { useSyncExternalStore } from 'react'
import { on } from '../../core/events.ts'
import type { Done } from '../../platform/files.ts'
import { notBuilt } from '../../platform/notBuilt.ts'

/** What can be followed of the connection, each with the event that tells of its changes. */
const events = {
  isConnected: 'quenvarConnectionStatusChanged',
  loading: 'manageLoadingEvent',
  error: 'manageErrorEvent',
  boxNotFound: 'manageErrorBoxEvent',
  printInProgress: 'managePrintEvent',
} as const

/** The booth's one connection to the print box. */
export class ManageQuenvar {
  static readonly shared = new ManageQuenvar()

  readonly isConnected: boolean = false
  readonly loading: boolean = false
  /** The connection is lost, or could not be made. */
  readonly error: boolean = false
  readonly boxNotFound: boolean = false
  readonly printInProgress: boolean = false
  /** The box's printers, as it named them when it was last connected. */
  readonly printerName: readonly string[] | null = null
  readonly paperSizes: readonly string[] = []

  /** Who asks meanwhile gets the answer of the attempt under way. */
  async connect(): Promise<Done> {
    notBuilt('ManageQuenvar')
    return { ok: false, reason: 'not built' }
  }

  disconnectQuenvar() {}

  /** Settles once the picture is with the box. Jobs wait for each other. */
  async print(_path: string, _copies: number): Promise<Done> {
    notBuilt('ManageQuenvar')
    return { ok: false, reason: 'not built' }
  }
}

/** For screens: how the connection stands. */
export const useQuenvar = (field: keyof typeof events) =>
  useSyncExternalStore(
    (changed) => on(events[field], changed),
    () => ManageQuenvar.shared[field],
  )
