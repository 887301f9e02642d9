declare module '../../core/events.ts' {
  interface AppEvents {
    /** The booth connects to the print box. */
    manageLoadingEvent: [isLoading: boolean]
    /** The connection to the print box is lost, or could not be made. */
    manageErrorEvent: [isLost: boolean]
    /** Nobody answers at the address of the print box. */
    manageErrorBoxEvent: [isMissing: boolean]
    /** A job is on its way to the print box. */
    managePrintEvent: [isPrinting: boolean]
    managePrintError: [reason: string]
    quenvarConnectionStatusChanged: [isConnected: boolean]
  }
}

export {}
