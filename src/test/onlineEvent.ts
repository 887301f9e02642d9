import { account } from '../../cloud/events/event.ts'
import { NEW_API_KALVION_PROD } from '../core/constants.ts'
import type { Preferences } from '../core/preferences.ts'

/** An event whose files go into the local storage, and whose messages go out. */
export const onlineEvent = {
  env: NEW_API_KALVION_PROD,
  eventID: 218900,
  eventToken: 'token',
  eventData: [],
  userToken: account.token,
  qzUserID: account.id,
  country: 'US',
  galleryBucketName: 'US',
  galleryBucketID: 'kalvion-us',
  galleryAmazonRegion: 'us-east-1',
  gallerySharingToken: undefined,
  useDynamiclinksService: true,
  sharingMethodEmail: true,
  sharingMethodSms: true,
  sharingMethodWhatsapp: true,
  smsSender: '+12025550143',
  whatsappSender: '+12025550143',
} satisfies Partial<Preferences>
