// The words and numbers that settings, file names and devices share. Stored data and peers hold the values: never change one.

/** The kinds of capture session, and of the media they produce. */
export const KalvionSessionType = {
  photoAI: 'photo_ai',
  photo: 'photo',
  mosaic: 'mosaic',
  slomo: 'slomo',
  animatedVideoGif: 'animatedvideogif',
  animatedgif: 'animatedgif',
  video: 'video',
  boomerang: 'boomerang',
  faceFun: 'facefun',
  funimate: 'funimate',
} as const
export type KalvionSessionType = (typeof KalvionSessionType)[keyof typeof KalvionSessionType]

/** What can become of a finished file. */
export const SharingAction = {
  /** Uploads it with its thumbnail to the event's storage. */
  aws: 'aws',
  // Messages with the link under which the guest finds it
  email: 'email',
  sms: 'sms',
  whatsapp: 'whatsapp',
} as const
export type SharingAction = (typeof SharingAction)[keyof typeof SharingAction]

/** Where the picture comes from. */
export const CameraType = {
  BACK: 'back',
  FRONT: 'front',
  GOPRO: 'gopro',
  DSLR: 'dslr',
  EXT: 'external',
} as const
export type CameraType = (typeof CameraType)[keyof typeof CameraType]

/** The physical lens of a device camera. */
export const CameraLens = {
  WIDE: 'wide-angle-camera',
  ULTRA: 'ultra-wide-angle-camera',
  TELE: 'telephoto-camera',
} as const
export type CameraLens = (typeof CameraLens)[keyof typeof CameraLens]

/** Frames per second, for capture and export. */
export enum SlomoRates {
  _30 = 30,
  _60 = 60,
  _120 = 120,
  _240 = 240,
}

/** How much processing steadies a video. */
export enum Stabilisation {
  OFF = 0,
  LOW = 1,
  NORMAL = 2,
  MAX = 3,
}

/** The numbers of a GoPro's settings in its HTTP interface. */
export enum GoproSettingID {
  VideoResolution = 2,
  FramesPerSecond = 3,
  AutoPowerDown = 59,
  GPS = 83,
  LCDBrightness = 88,
  LED = 91,
  VideoLens = 121,
  PhotoLens = 122,
  PhotoOutput = 125,
  MediaFormat = 128,
  AntiFlicker = 134,
  Hypersmooth = 135,
  ControlMode = 175,
}

/** Options of `GoproSettingID.VideoResolution`. */
export enum VideoResolutionID {
  _4k = 1,
  _2dot7k = 4,
  _1080 = 9,
}

/** Options of `GoproSettingID.FramesPerSecond`. */
export enum FramesPerSecondID {
  _240 = 0,
  _120 = 1,
  _60 = 5,
  _30 = 8,
}

/** Options of `GoproSettingID.Hypersmooth`. */
export enum HypersmoothID {
  Off = 0,
  Low = 1,
  High = 2,
  Boost = 3,
  AutoBoost = 4,
  Standard = 100,
}

/** The languages the booth speaks. */
export const Languages = {
  ES: 'es',
  EN: 'en',
  PT: 'pt',
  FR: 'fr',
  NL: 'nl',
} as const
export type Languages = (typeof Languages)[keyof typeof Languages]

/** Sizes of the local gallery's grid and logo. */
export const Size = {
  S: 'small',
  M: 'medium',
  L: 'large',
  XL: 'extralarge',
  D: 'default',
} as const
export type Size = (typeof Size)[keyof typeof Size]

/** Order of the local gallery. */
export const Sort = {
  RECENT: 'time',
  GROUP: 'group',
} as const
export type Sort = (typeof Sort)[keyof typeof Sort]

/** How much video output is compressed. */
export const VideoQuality = {
  LQ: 'LQ',
  MQ: 'MQ',
  HQ: 'HQ',
  UHQ: 'UHQ',
  OFF: 'OFF',
} as const
export type VideoQuality = (typeof VideoQuality)[keyof typeof VideoQuality]

/** Media types of uploads, downloads and file pickers. */
export const MIME = {
  JPEG: 'image/jpeg',
  JPG: 'image/jpeg',
  PNG: 'image/png',
  MP3: 'audio/mpeg',
  MP4: 'video/mp4',
  MOV: 'video/quicktime',
  JSON: 'application/json',
  ICO: 'image/vnd.microsoft.icon',
  ICO_LEGACY: 'image/x-icon',
} as const
export type MIME = (typeof MIME)[keyof typeof MIME]

const bitRateFactors = new Map<string, number>([
  [VideoQuality.OFF, 1],
  [VideoQuality.UHQ, 0.9],
  [VideoQuality.HQ, 0.6],
  [VideoQuality.MQ, 0.5],
  [VideoQuality.LQ, 0.3],
])

/** What the source's bit rate is multiplied by at a `VideoQuality`; undefined for any other text. */
export const getVideoQuality = (level: string) => bitRateFactors.get(level)
