import type { KalvionSessionType } from '../core/enums.ts'
import type { Screens } from '../shell/screens.ts'
import { EarlySharingScreen } from './early/EarlySharingScreen.tsx'
import { OverlayEmail } from './email/OverlayEmail.tsx'
import { OverlayFaceDetection } from './faces/OverlayFaceDetection.tsx'
import type { FaceRecord } from './faces/useFaces.ts'
import { OverlayQR } from './OverlayQR.tsx'
import { OverlayPhone } from './phone/OverlayPhone.tsx'
import { SharingPage } from './SharingPage.tsx'
import type { SharedResult, SharingPageParams } from './sharedResult.ts'
import { ShareFile } from './sheet/ShareFile.tsx'
import { ShareLink } from './sheet/ShareLink.tsx'
import { ThanksScreen } from './thanks/ThanksScreen.tsx'

type SharingRoutes = {
  /** Over the processing with this id. */
  EarlySharing: { run: number }
  SharingPage: SharingPageParams
  ShareEmail: SharedResult
  SharePhone: SharedResult & { whatsApp?: boolean }
  ShareQR: { mediaPath: string }
  ShareLink: { path: string; showReel?: boolean }
  ShareFile: { path: string }
  ShareFace: SharedResult & { faceInfo: FaceRecord }
  Thanks: { sessionType: KalvionSessionType }
}

declare module '../shell/screens.ts' {
  interface Routes extends SharingRoutes {}
}

export default {
  EarlySharing: { screen: EarlySharingScreen },
  SharingPage: { screen: SharingPage, transition: 'fade' },
  ShareEmail: { screen: OverlayEmail, presentation: 'transparentModal', transition: 'bottomSheetRise' },
  SharePhone: { screen: OverlayPhone, presentation: 'transparentModal', transition: 'bottomSheetRise' },
  ShareQR: { screen: OverlayQR, presentation: 'transparentModal', transition: 'bottomSheetRise' },
  ShareLink: { screen: ShareLink, presentation: 'transparentModal' },
  ShareFile: { screen: ShareFile, presentation: 'transparentModal' },
  ShareFace: { screen: OverlayFaceDetection, presentation: 'transparentModal', transition: 'bottomSheetRise' },
  Thanks: { screen: ThanksScreen },
} satisfies Screens<SharingRoutes>
