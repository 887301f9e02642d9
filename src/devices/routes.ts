import type { Screens } from '../app/screens.ts'
import { OverlayPrint } from './printing/OverlayPrint.tsx'

type DeviceRoutes = {
  ConnectToDSRL: { type?: 'usb' }
  /** Prints one file, or with `multiShare` the whole list. */
  OverlayPrint: { mediaPath?: string; multiShare?: boolean; listFiles?: readonly { path: string }[] }
}

declare module '../app/screens.ts' {
  interface Routes extends DeviceRoutes {}
}

export default {
  ConnectToDSRL: { presentation: 'transparentModal', transition: 'bottomSheetRise' },
  OverlayPrint: { screen: OverlayPrint, presentation: 'modal' },
} satisfies Screens<DeviceRoutes>
