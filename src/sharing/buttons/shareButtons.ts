// Which ways to share a file the guests are offered.
import { isImage } from '../../core/media/fileTypes.ts'
import type { Preferences } from '../../core/preferences.ts'
import { PrinterConnectionType } from '../../core/printers.ts'
import type { TextKey } from '../../i18n/i18n.ts'
import { getSmsSender, getWhatsappSender } from '../../queue/messages/eventSenders.ts'
import type { IconName } from '../../ui/Icon.tsx'
import type { SharingPageParams } from '../sharedResult.ts'
import type { ShareAction } from './shareActions.ts'

export type ShareButton = {
  key: string
  title: TextKey
  icon: IconName
  /** The operator's own picture or animation in place of the icon. */
  ownIcon: string | null
  action: ShareAction
}

type Facts = SharingPageParams & {
  preferences: Readonly<Preferences>
  /** The file is in the send-out queue. */
  isQueued: boolean
}

type Method = Omit<ShareButton, 'ownIcon'> & {
  /** The end of the names of the branding's fields. */
  branding: 'Qr' | 'Sms' | 'Print' | 'Airdrop' | 'Whatsapp' | 'Email' | 'General'
  isOffered: (facts: Facts) => unknown
}

/** What these methods share is a link, so the file must be on its way online. */
const goesOnline = ({ fromProcessPage, preferences, isQueued }: Facts) =>
  (fromProcessPage && !preferences.gdprDisableUploads) || isQueued

const isPrintable = ({ mediaPath, printableGifPath }: Facts) => isImage(mediaPath) || printableGifPath

/** The print box and the printer's wireless module have a page of their own. */
const hasPrintPage = (facts: Facts) => {
  const { preferences: now, multiShare, listFiles = [] } = facts
  const byModule = now.printingSelectorPrint && now.printingSelectorPrintConnectionType === PrinterConnectionType.WCM
  return (
    ((now.printingSelectorQuenvar && now.printerSelected) || byModule) &&
    (isPrintable(facts) || (multiShare && listFiles.some(({ path }) => /jpg|png/.test(path))))
  )
}

const hasPrintDialog = (facts: Facts) =>
  !facts.multiShare &&
  facts.preferences.printingSelectorPrint &&
  facts.preferences.printingSelectorPrintConnectionType === PrinterConnectionType.ANDROID &&
  isPrintable(facts)

/** In the order in which they stand. */
const methods: Method[] = [
  {
    key: 'qr',
    title: 'SHARE_QR',
    icon: 'qr',
    branding: 'Qr',
    action: 'shareQR',
    isOffered: (facts) => facts.preferences.sharingMethodQr && goesOnline(facts) && !facts.multiShare,
  },
  {
    key: 'sms',
    title: 'SHARE_SMS',
    icon: 'sms',
    branding: 'Sms',
    action: 'shareBySms',
    isOffered: (facts) => getSmsSender(facts.preferences) && goesOnline(facts),
  },
  {
    key: 'print',
    title: 'SHARE_PRINT',
    icon: 'print',
    branding: 'Print',
    action: 'openPrint',
    isOffered: hasPrintPage,
  },
  {
    key: 'print',
    title: 'SHARE_PRINT',
    icon: 'print',
    branding: 'Print',
    action: 'openSystemPrintDialog',
    isOffered: (facts) => !hasPrintPage(facts) && hasPrintDialog(facts),
  },
  {
    key: 'file_sharing',
    title: 'SHARE_AIRDROP',
    icon: 'airdrop',
    branding: 'Airdrop',
    action: 'generalDeviceSharing',
    isOffered: (facts) => (facts.preferences.sharingMethodAirdrop && !facts.multiShare) || facts.mirteloItem,
  },
  {
    key: 'whatsapp',
    title: 'SHARE_WHATSAPP',
    icon: 'whatsapp',
    branding: 'Whatsapp',
    action: 'shareByWhatsapp',
    isOffered: (facts) => getWhatsappSender(facts.preferences) && goesOnline(facts),
  },
  {
    key: 'email',
    title: 'SHARE_EMAIL',
    icon: 'email',
    branding: 'Email',
    action: 'shareByEmail',
    isOffered: (facts) => facts.preferences.sharingMethodEmail && goesOnline(facts),
  },
  {
    key: 'general',
    title: 'SHARE_GENERAL',
    icon: 'general',
    branding: 'General',
    action: 'generalOnlineSharing',
    isOffered: (facts) =>
      (facts.preferences.sharingMethodGeneral && goesOnline(facts) && !facts.multiShare) || facts.mirteloItem,
  },
]

export function chooseShareButtons(facts: Facts): ShareButton[] {
  const { preferences } = facts
  const design = preferences.mirrorBoothEnabled ? 'mirrorboothShareButton' : 'appBrandingShareButton'
  return methods
    .filter(({ isOffered }) => isOffered(facts))
    .map(({ key, title, icon, action, branding }) => ({
      key,
      title,
      icon,
      action,
      ownIcon: preferences[`${design}${branding}`],
    }))
}
