import type { Screens } from '../shell/screens.ts'
import { CloseEvent } from './closing/CloseEvent.tsx'
import { QRScan } from './scanner/QRScan.tsx'

type EventRoutes = {
  ScanQREvent: {
    isTestingEvent?: boolean
    closingEvent?: boolean
    securityCheck?: boolean
    securityCheckGalleryManage?: boolean
    securityCheckGalleryPending?: boolean
    onlineSync?: boolean
    drovanaStation?: boolean
    /** One entry, whose value is the JSON text of a scanned code. */
    deepLink?: readonly { value: string }[]
  }
  CloseEvent: {
    eventAlreadyClosed?: boolean
    /** The screen can only be left by closing the event. */
    blockBack?: boolean
  }
}

declare module '../shell/screens.ts' {
  interface Routes extends EventRoutes {}
}

export default {
  ScanQREvent: { screen: QRScan },
  CloseEvent: { screen: CloseEvent },
} satisfies Screens<EventRoutes>
