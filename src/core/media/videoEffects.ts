// The effects of video sessions. Stored effect lists hold these names, which are therefore never translated.

export const VideoEffect = {
  /** Sound entry playing an uploaded audio file. */
  AUDIO: 'Audio',
  BLACK_AND_WHITE_H: 'B&W + Color H.',
  BLACK_AND_WHITE_V: 'B&W + Color Slide V.',
  BLACK_FADE: 'Black fade (1.5s)',
  BEAUTIFIER: 'Beautifier',
  /** The reversed copy that `slomoBoomerang` adds to slow-motion lists. */
  BOOMERANG: 'Boomerang',
  BOUNCE: 'Bounce',
  BOUNCE1: 'Bounce 1',
  BOUNCE2: 'Bounce 2',
  BOUNCE3: 'Bounce 3',
  COLLAGE: 'Collage',
  COLLAGE_1X3: 'Collage 1x3 (Full length)',
  COLLAGE_2X2: 'Collage 2x2 (Full length)',
  COLLAGE_3X3: 'Collage 3x3 (Full length)',
  COLLAGE_5X5: 'Collage 5x5 (Full length)',
  CRT1: 'CRT 1',
  CRT2: 'CRT 2',
  CRT3: 'CRT 3',
  CRT_BASE: 'CRT Base',
  COLLAGE_FOUR_ROTATING: 'Collage four rotating',
  COLLAGE_THREE: 'Collage three',
  HYPER_ZOOM: 'Hyper Zoom',
  /** Sound entry whose song the guest picks (or that is drawn at random). */
  JUKEBOX: 'Jukebox',
  MONOCHROME: 'Monochrome',
  /** Sound entry playing a music template. */
  MUSIC: 'Music',
  OVERLAY_ALPHA: 'Overlay Alpha (Full length)',
  OVERLAY_BLACK: 'Overlay Black (Full length)',
  OVERLAY_COLOR: 'Overlay Color (Full length)',
  /** The clip after the recording. */
  POSTROLL: 'Postroll',
  /** The clip before the recording. */
  PREROLL: 'Preroll',
  SLOMO_TIMING: 'Slomo timing',
  SNAPSHOT: 'Snapshot',
  ZOOM_IN: 'Zoom In (3.0s)',
} as const
export type VideoEffect = (typeof VideoEffect)[keyof typeof VideoEffect]

/** The effects that an operator can add, as the picker lists them. The backend knows them by key. */
export const videoEffectsAvailable: { key: string; title: VideoEffect }[] = [
  { key: 'b&w_color_h', title: VideoEffect.BLACK_AND_WHITE_H },
  { key: 'b&w_color_slide_v', title: VideoEffect.BLACK_AND_WHITE_V },
  { key: 'black_fade', title: VideoEffect.BLACK_FADE },
  { key: 'beautifier', title: VideoEffect.BEAUTIFIER },
  { key: 'bounce', title: VideoEffect.BOUNCE },
  { key: 'bounce_1', title: VideoEffect.BOUNCE1 },
  { key: 'bounce_2', title: VideoEffect.BOUNCE2 },
  { key: 'bounce_3', title: VideoEffect.BOUNCE3 },
  { key: 'collage', title: VideoEffect.COLLAGE },
  { key: 'collage_1x3', title: VideoEffect.COLLAGE_1X3 },
  { key: 'collage_2x2', title: VideoEffect.COLLAGE_2X2 },
  { key: 'collage_3x3', title: VideoEffect.COLLAGE_3X3 },
  { key: 'collage_5x5', title: VideoEffect.COLLAGE_5X5 },
  { key: 'collage_three', title: VideoEffect.COLLAGE_THREE },
  { key: 'collage_four_rotating', title: VideoEffect.COLLAGE_FOUR_ROTATING },
  { key: 'crt_1', title: VideoEffect.CRT1 },
  { key: 'crt_2', title: VideoEffect.CRT2 },
  { key: 'crt_3', title: VideoEffect.CRT3 },
  { key: 'crt_base', title: VideoEffect.CRT_BASE },
  { key: 'hyper_zoom', title: VideoEffect.HYPER_ZOOM },
  { key: 'monochrome', title: VideoEffect.MONOCHROME },
  { key: 'overlay_alpha', title: VideoEffect.OVERLAY_ALPHA },
  { key: 'overlay_black', title: VideoEffect.OVERLAY_BLACK },
  { key: 'overlay_color', title: VideoEffect.OVERLAY_COLOR },
  { key: 'slomo', title: VideoEffect.SLOMO_TIMING },
  { key: 'snapshot', title: VideoEffect.SNAPSHOT },
  { key: 'zoom_in', title: VideoEffect.ZOOM_IN },
]

const overlays: readonly string[] = [VideoEffect.OVERLAY_ALPHA, VideoEffect.OVERLAY_BLACK, VideoEffect.OVERLAY_COLOR]
const sounds: readonly string[] = [VideoEffect.AUDIO, VideoEffect.JUKEBOX, VideoEffect.MUSIC]

/** Whether an effect lays another film over the guests'. */
export const isOverlay = (effect: string) => overlays.includes(effect)

/** Whether an entry is no effect, but something to hear. */
export const isSound = (effect: string) => sounds.includes(effect)

/** What an effect with a colour begins with. */
export const MONOCHROME_COLOR = '#f7f6da'

/** The key of an effect that can be added; empty for any other. */
export const getKeyFromEffectName = (title: string) =>
  videoEffectsAvailable.find((effect) => effect.title === title)?.key ?? ''

/** For sorting effects by name, whatever their capitals. */
export function sortVideoFilter(one: { effect: string }, other: { effect: string }) {
  const [first, second] = [one.effect.toLowerCase(), other.effect.toLowerCase()]
  return first < second ? -1 : first > second ? 1 : 0
}
