import { useSyncExternalStore } from 'react'
import { emit, on } from '../../core/events.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { QUENVAR_COMMAND_PRINT, QUENVAR_IP_WIRELESS } from '../../core/printers.ts'
import { type Done, remove } from '../../platform/files.ts'
import { openPrintBox, type PrintBox, type Printers } from './printBox.ts'
import { preparePrint, printFile } from './printJob.ts'

/** What can be followed of the connection, each with the event that tells of it. */
const events = {
  isConnected: 'quenvarConnectionStatusChanged',
  loading: 'manageLoadingEvent',
  error: 'manageErrorEvent',
  boxNotFound: 'manageErrorBoxEvent',
  printInProgress: 'managePrintEvent',
} as const

type State = keyof typeof events

const failure = (reason: string): Done => ({ ok: false, reason })

/** The booth's one connection to the print box. */
export class ManageQuenvar {
  static readonly shared = new ManageQuenvar()

  isConnected = false
  loading = false
  /** The connection is lost, or could not be made. */
  error = false
  boxNotFound = false
  printInProgress = false
  /** The box's printers, as it named them when it was last connected. */
  printerName: readonly string[] | null = null
  paperSizes: readonly string[] = []

  private box?: PrintBox
  private attempt?: Promise<Done>
  /** Ends with the last job. They wait for each other: a file, and the box's answers, are for one at a time. */
  private jobs: Promise<unknown> = Promise.resolve()

  /** Who asks meanwhile gets the answer of the attempt under way. */
  async connect(): Promise<Done> {
    if (this.attempt) return this.attempt
    if (this.box) return { ok: true }
    const attempt = this.tryToConnect()
    this.attempt = attempt
    const done = await attempt
    if (!done.ok) debugLog(`Quenvar box not connected: ${done.reason}`)
    if (this.attempt === attempt) this.attempt = undefined
    return done
  }

  private async tryToConnect(): Promise<Done> {
    this.set('loading', true)
    this.set('error', false)
    this.set('boxNotFound', false)
    const box = this.open()
    const printers = await box.readPrinters()
    const isOpen = box === this.box
    if (!printers.ok || !isOpen) {
      if (isOpen) this.hangUp()
      return printers.ok ? failure('Disconnected meanwhile.') : printers
    }
    this.notePrinters(printers)
    this.set('loading', false)
    return { ok: true }
  }

  /**
   * Connects the box again that the operator has connected. Nobody hears of a try that fails. Answers false when the box
   * stays away.
   */
  async reconnect() {
    if (this.box || !isWanted()) return true
    const box = openPrintBox(getAddress())
    const printers = await box.readPrinters()
    // Meanwhile somebody may have connected it by hand, or not want it any more.
    if (!printers.ok || this.box || !isWanted()) {
      box.end()
      return printers.ok
    }
    this.follow(box)
    this.set('error', false)
    this.set('boxNotFound', false)
    this.notePrinters(printers)
    return true
  }

  /** The operator no longer wants the box. */
  disconnectQuenvar() {
    this.hangUp()
    updatePreferences({ printerSelected: null, printingAvailablePaperSizes: null })
  }

  /** Ends the connection. Its printers stay chosen. */
  hangUp() {
    this.box?.end()
    this.box = undefined
    this.attempt = undefined
    this.printerName = null
    this.paperSizes = []
    for (const state of ['boxNotFound', 'isConnected', 'loading', 'error'] as const) this.set(state, false)
    updatePreferences({ quenvarBoxConnected: null })
  }

  private notePrinters({ names, sizes }: Printers) {
    this.printerName = names
    this.paperSizes = sizes
    updatePreferences({ printerSelected: names, printingAvailablePaperSizes: sizes })
    this.setConnected(true)
  }

  /** Settles once the box has the picture. */
  async print(path: string, copies: number): Promise<Done> {
    const job = this.jobs.then(() => this.carryOut(path, copies))
    this.jobs = job.catch(() => {}).then(() => remove(printFile))
    return job
  }

  private async carryOut(path: string, copies: number) {
    // A connection that is made meanwhile has other things to ask.
    const { box } = this
    if (!box || !this.isConnected) return failure('Cannot print, not connected to Quenvar box.')
    this.set('printInProgress', true)
    const done = await this.send(box, path, copies)
    this.set('printInProgress', false)
    if (!done.ok) {
      debugLog(`Printing failed: ${done.reason}`)
      emit('managePrintError', done.reason)
    }
    return done
  }

  private async send(box: PrintBox, path: string, copies: number): Promise<Done> {
    const job = await preparePrint(path, copies, this.paperSizes)
    if (!job.ok) return job
    const reply = await box.ask<{ status: string }>(`${QUENVAR_COMMAND_PRINT} ${JSON.stringify(job.request)}`)
    if (reply.ok && reply.status !== 'OK') return failure(`Printer returned non-OK status: ${reply.status}`)
    if (reply.ok) {
      debugLog('Received OK, sending image data...')
      const sent = await box.sendFile(printFile)
      if (sent.ok) debugLog('Image data sent successfully.')
      if (sent.ok) return sent
    }
    // The box may still wait for this picture, and would take the next command for a part of it.
    box.end()
    if (box === this.box) this.open()
    return reply.ok ? failure('Failed to write image data.') : reply
  }

  private open() {
    const box = openPrintBox(getAddress())
    this.follow(box)
    return box
  }

  private follow(box: PrintBox) {
    this.box = box
    box.ended.then((done) => box === this.box && this.lose(done))
  }

  private lose(done: Done) {
    debugLog('Quenvar connection closed.')
    this.box = undefined
    if (!done.ok && done.silent) this.set('boxNotFound', true)
    this.setConnected(false)
    if (!done.ok) this.set('error', true)
    this.set('loading', false)
  }

  private setConnected(isConnected: boolean) {
    debugLog(`Setting quenvarBoxConnected: ${isConnected}`)
    this.set('isConnected', isConnected)
    updatePreferences({ quenvarBoxConnected: isConnected })
  }

  private set(state: State, value: boolean) {
    this[state] = value
    emit(events[state], value)
  }
}

/** A printer of the box stays chosen while the box is away. */
function isWanted() {
  const { printingSelectorQuenvar, printerSelected } = readPreferences()
  return printingSelectorQuenvar && !!printerSelected?.length
}

/** Where the print box is. */
export function getAddress() {
  const { mirrorBoothEnabled, printingSelectorQuenvarConnectionHandling: handling, ...now } = readPreferences()
  if (mirrorBoothEnabled) return '127.0.0.1'
  return (handling === 'manual' ? now.quenvarManualIp : now.quenvarAutoIp) || QUENVAR_IP_WIRELESS
}

/** For screens: how the connection stands. */
export const useQuenvar = (state: State) =>
  useSyncExternalStore(
    (changed) => on(events[state], changed),
    () => ManageQuenvar.shared[state],
  )
