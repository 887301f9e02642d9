import { date } from '../../../core/clock.ts'
import { NEW_API_KALVION_PROD } from '../../../core/constants.ts'
import { backendAddress } from '../../../core/internet/backend.ts'
import { MMKV_PROMOTIONAL_BANNER } from '../../../core/storageKeys.ts'
import { storageGet } from '../../../core/store.ts'
import { request } from '../../../platform/internet/http.ts'
import { decodePicture } from '../../../ui/media/atHand.ts'

type BannerDocument = { image: string; link: string; enabled: boolean }

const THREE_DAYS = 3 * 24 * 60 * 60 * 1000

/** What to advertise now, once its picture can be drawn. Nothing when there is none, or when something is wrong with it. */
export async function getBanner() {
  const answer = await request(backendAddress(NEW_API_KALVION_PROD, 'banner'))
  const { image, link, enabled } = answer.json<Partial<BannerDocument>>() ?? {}
  if (!isText(image) || !isText(link) || enabled !== true || !canShowBanner()) return undefined
  const { src, naturalWidth, naturalHeight } = await decodePicture(image)
  return naturalWidth ? { source: src, shape: naturalWidth / naturalHeight, link } : undefined
}

const isText = (value: unknown): value is string => typeof value === 'string' && value !== ''

/** Not within three days of its last closing, nor when nobody can tell when that was. */
function canShowBanner() {
  const closed = storageGet(MMKV_PROMOTIONAL_BANNER)
  return !closed || date().getTime() > Date.parse(closed.slice(1, -1)) + THREE_DAYS
}
