// What stands in the way of a design that guests pick, and what the session learns of their picks.
import { CameraType, KalvionSessionType, SlomoRates } from '../../../core/enums.ts'
import type { Preferences } from '../../../core/preferences.ts'
import { type GoPro, takesPhotos } from '../../../devices/gopro/goPro.ts'
import type { OverlayListEntry } from '../../../overlays/picker/getOverlays.ts'
import type { LastingChoices } from '../../choices.ts'

/** Its texts are set on the internet, and only a camera on a cable films in 4K. */
export type Refusal = 'noInternet' | 'only4K'

export function findRefusal(
  { captionsAvailable, is4k }: Pick<OverlayListEntry, 'captionsAvailable' | 'is4k'>,
  { connectionMethod }: GoPro,
  online: boolean,
): Refusal | undefined {
  if (captionsAvailable && !online) return 'noInternet'
  return is4k && connectionMethod !== 'wired' ? 'only4K' : undefined
}

/** At their highest rate some cameras film smaller pictures than the design is made for. */
export const mayFilmSmaller = (
  { is4k }: Pick<OverlayListEntry, 'is4k'>,
  { connectionMethod }: GoPro,
  { goproSlomoRate }: Pick<Preferences, 'goproSlomoRate'>,
) => is4k && connectionMethod === 'wired' && goproSlomoRate === SlomoRates._240

/** Whether guests can see themselves in the designs. The booth's own camera has another format in slow motion. */
export function canPreview(
  sessionType: KalvionSessionType,
  { camera, slomoFPSRate }: Pick<Preferences, 'camera' | 'slomoFPSRate'>,
  goPro: GoPro,
) {
  if (camera === CameraType.GOPRO) return takesPhotos(goPro)
  return sessionType !== KalvionSessionType.slomo || slomoFPSRate === SlomoRates._30
}

type Picked = Pick<OverlayListEntry, 'type' | 'index' | 'overlayURL' | 'captionsAvailable' | 'isMosaic'>

/** A GIF may have two, and its guests' texts stand on the second. Without any, the built-in layout serves. */
export function toChoices(picks: readonly Picked[]): Partial<LastingChoices> {
  const sheet = picks.find(({ type }) => type === KalvionSessionType.animatedgif)
  const own = picks.find((pick) => pick !== sheet)
  return {
    templateIndex: own?.index ?? -1,
    overlayURL: own?.overlayURL ?? '',
    printableGifIndex: sheet?.index ?? -1,
    overlayURLPrintableGif: sheet?.overlayURL ?? '',
    captionsAvailable: !!picks.at(-1)?.captionsAvailable,
    isMosaic: !!own?.isMosaic,
  }
}
