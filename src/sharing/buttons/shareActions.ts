// What the share buttons do. Most open a page, which lies over the sharing screen and leads back to it.
import { navigate } from '../../app/navigation.ts'
import { sendLogEvent } from '../../core/analytics.ts'
import { notBuilt } from '../../platform/notBuilt.ts'
import { getSharedFile, type SharingPageParams } from '../sharedResult.ts'

const log = (event: string, { fromProcessPage }: SharingPageParams) =>
  sendLogEvent(event, { origin: fromProcessPage ? 'session' : 'gallery' })

export const shareActions = {
  shareQR(result: SharingPageParams) {
    log('sharing_qr', result)
    navigate('ShareQR', { mediaPath: getSharedFile(result) ?? '' })
  },
  shareByEmail(result: SharingPageParams) {
    log('sharing_email', result)
    navigate('ShareEmail', result)
  },
  shareBySms(result: SharingPageParams) {
    log('sharing_sms', result)
    navigate('SharePhone', result)
  },
  shareByWhatsapp(result: SharingPageParams) {
    log('sharing_whatsapp', result)
    navigate('SharePhone', { ...result, whatsApp: true })
  },
  openPrint(result: SharingPageParams) {
    log('sharing_print', result)
    const { mediaPath, printableGifPath, multiShare, listFiles } = result
    const pictures = multiShare ? listFiles?.filter(({ path }) => /jpg|png/.test(path)) : undefined
    navigate('OverlayPrint', { mediaPath: printableGifPath ?? mediaPath, multiShare, listFiles: pictures })
  },
  openSystemPrintDialog: () => notBuilt('openSystemPrintDialog'),
  generalOnlineSharing: () => notBuilt('generalOnlineSharing'),
  generalDeviceSharing: () => notBuilt('generalDeviceSharing'),
}

export type ShareAction = keyof typeof shareActions
