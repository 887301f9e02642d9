/** What the rows of some pages show of devices and of lists: the page knows it, no setting does. */
export type RowContext = {
  /** Choices of the rows that name a font. */
  fonts?: readonly { value: string; label: string }[]
  /** Bluetooth controllers. */
  connectedDevices?: readonly { name: string }[]
  /** The selected printer, or the printer module. */
  printerConnected?: boolean
  /** The page tries to connect, or has failed to. */
  loadingStatus?: boolean
  errorConnecting?: boolean
  retryConnection?: () => void
  /** The system's own printer, and how it does. */
  printerName?: string
  printerReport?: string
  /** Of the print box. */
  paperSizes?: readonly unknown[]
  /** How far the last uploads to cloud drives came that left files behind, by the keys of their rows. */
  uploads?: Partial<Record<string, { completed: number; total: number }>>
  /** The running mosaic has photos. */
  disableMosaicSettings?: boolean
  /** The mirror box: what it says, and whether it is active. */
  solvaneStatus?: string
  solvaneError?: boolean
}
