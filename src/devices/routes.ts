import type { Screens } from '../shell/screens.ts'
import { CameraDSLRConnection } from './dslr/CameraDSLRConnection.tsx'
import { OverlayPrint } from './printing/OverlayPrint.tsx'

type DeviceRoutes = {
  ConnectToDSRL: { type?: 'usb' }
  /** Prints one file, or with `multiShare` the whole list. */
  OverlayPrint: { mediaPath?: string; multiShare?: boolean; listFiles?: readonly { path: string }[] }
}

declare module '../shell/screens.ts' {
  interface Routes extends DeviceRoutes {}
}

export default {
  // Its sheet rises by itself.
  ConnectToDSRL: { screen: CameraDSLRConnection, presentation: 'transparentModal', transition: 'fade' },
  OverlayPrint: { screen: OverlayPrint, presentation: 'modal' },
} satisfies Screens<DeviceRoutes>
