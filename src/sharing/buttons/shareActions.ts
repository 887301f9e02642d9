// What the share buttons do. Most open a page, which lies over the sharing screen and leads back to it.
import { sendLogEvent } from '../../core/internet/analytics.ts'
import { navigate } from '../../shell/navigation.ts'
import { updateStats } from '../../statistics/statistics.ts'
import { noteLink } from '../requests.ts'
import { getSharedFile, type SharingPageParams } from '../sharedResult.ts'
import { openSystemPrintDialog } from './openSystemPrintDialog.ts'

const log = (event: string, { fromProcessPage }: SharingPageParams) =>
  sendLogEvent(event, { origin: fromProcessPage ? 'session' : 'gallery' })

export const shareActions = {
  shareQR(result: SharingPageParams) {
    log('sharing_qr', result)
    const mediaPath = getSharedFile(result) ?? ''
    noteLink(result, mediaPath)
    navigate('ShareQR', { mediaPath })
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
    const { multiShare, listFiles } = result
    const pictures = multiShare ? listFiles?.filter(({ path }) => /jpg|png/.test(path)) : undefined
    // Of a burst only the still photo can be printed, whatever is on show.
    const mediaPath = getSharedFile({ ...result, usePrintableGifPath: true })
    navigate('OverlayPrint', { mediaPath, multiShare, listFiles: pictures })
  },
  openSystemPrintDialog,
  generalOnlineSharing(result: SharingPageParams) {
    const path = getOwnFile(result)
    noteLink(result, path)
    updateStats(path, 'General')
    navigate('ShareLink', { path, showReel: result.mirteloItem })
  },
  generalDeviceSharing(result: SharingPageParams) {
    const path = getOwnFile(result)
    updateStats(path, 'airdrop')
    navigate('ShareFile', { path })
  },
  showQrCodes: ({ mediaPath = '' }: SharingPageParams) => navigate('GalleryDrovanaQR', { qrLink: mediaPath }),
}

/** The share sheet never hands over the mosaic. */
const getOwnFile = (result: SharingPageParams) => getSharedFile({ ...result, useMosaicPath: false }) ?? ''

export type ShareAction = keyof typeof shareActions
