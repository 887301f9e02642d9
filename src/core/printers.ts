// How printers are reached: the print box, which has printers of its own, and the wireless module of a single printer.

export const PrinterConnectionType = {
  NONE: 'none',
  /** The printer's wireless connect module. */
  WCM: 'wcm',
  /** The system's print dialog. */
  ANDROID: 'android',
  USB: 'usb',
  LAN: 'network',
  BT: 'bluetooth',
  AP: 'airprint',
} as const
export type PrinterConnectionType = (typeof PrinterConnectionType)[keyof typeof PrinterConnectionType]

// The print box
export const QUENVAR_IP_WIRED = '192.168.11.1'
export const QUENVAR_IP_WIRELESS = '192.168.12.1'
export const QUENVAR_REUSE_ADDRESS = false
export const QUENVAR_COMMAND_NAMES = 'PRINTER_NAMES'
export const QUENVAR_COMMAND_PAPERS = 'PRINTER_PAGE_SIZES'
export const QUENVAR_COMMAND_PRINT = 'PRINT'

// The wireless module, an SFTP server. The host knows its password.
export const PRINT_WCM_IP_WIRED = '192.168.5.1'
export const PRINT_WCM_IP_WIRELESS = '192.168.4.1'
export const PRINT_WCM_USER = 'dnpwcm'
/** Below it there is one folder for each paper size. */
export const PRINT_WCM_REMOTE_PATH = '/prints/'
