// What each session type has. Whatever depends on the type and is no rule of a single screen stands here.
import type { TextKey } from '../i18n/i18n.ts'
import type { KalvionSessionType } from './enums.ts'
import type { Preferences } from './preferenceFields.ts'

type Field<Pattern extends string> = Extract<keyof Preferences, Pattern>

type SessionTypeFacts = {
  /** In file names, at the backend and in the keys of its settings; null for a type without files. */
  word: string | null
  /** In some settings, and in the names of shared files; null for a type that counts as another one there. */
  shortWord: string | null
  /** What its camera delivers; null for what another session makes besides. */
  takes: 'photos' | 'clip' | null
  isVideo: boolean
  /** The event's templates, and the built-in one in case that they have no layout. */
  templates: { design: Field<`${string}TemplateDesign`>; selectedId: Field<`selected${string}TemplateID`> } | null
  /** Keys of what its templates are called. */
  templateNames: readonly TextKey[]
  /** The effects, clips and sounds of its videos, the films for effects that need one, and whether a song is drawn. */
  effects: {
    list: Field<`selected${string}Filters`>
    films: Field<`${string}EffectsFiles`>
    randomSong: Field<`${string}JukeboxRandom`>
  } | null
  /** The texts of its messages in events of the older backend. E-mails without one have the general text. */
  messages: { email: Field<`emailBody${string}`> | null; sms: Field<`sms${string}TextMessage`> } | null
  /** What guests start it with: whether the event offers it, its name, icon and report. */
  button: { offered: Field<`show${string}`>; name: TextKey; icon: string; event: string } | null
  /** What may take the button's place: a picture of the event, or a theme's file. A mirror booth has others. */
  pictures: {
    own: Field<`buttonDesign${string}`>
    ofTheme: string
    ownOnMirror: Field<`mirrorbooth${string}Design${string}`>
    ofMirrorTheme: string
  } | null
}

const reserved = {
  word: null,
  shortWord: null,
  takes: null,
  isVideo: false,
  templates: null,
  templateNames: [],
  effects: null,
  messages: null,
  button: null,
  pictures: null,
} as const

/** Where several types fit, the first counts. */
export const sessionTypes = {
  photo: {
    word: 'photo',
    shortWord: 'photo',
    takes: 'photos',
    isVideo: false,
    templates: { design: 'photoTemplateDesign', selectedId: 'selectedPhotoTemplateID' },
    templateNames: ['SETTING_OVERLAYS_PHOTO'],
    effects: null,
    messages: { email: 'emailBodyPhoto', sms: 'smsPhotoTextMessage' },
    button: { offered: 'showPhoto', name: 'MENU_OPTION_PHOTO', icon: 'photo', event: 'session_photo' },
    pictures: {
      own: 'buttonDesignPhoto',
      ofTheme: 'photo_{language}',
      ownOnMirror: 'mirrorboothButtonDesignPhoto',
      ofMirrorTheme: 'photo',
    },
  },
  photo_ai: {
    word: 'photo_ai',
    shortWord: null,
    takes: 'photos',
    isVideo: false,
    templates: { design: 'photoAITemplateDesign', selectedId: 'selectedPhotoAITemplateID' },
    templateNames: ['SETTING_OVERLAYS_PHOTO_AI'],
    effects: null,
    messages: { email: 'emailBodyPhoto', sms: 'smsPhotoTextMessage' },
    button: { offered: 'showPhotoAi', name: 'MENU_OPTION_PHOTO_AI', icon: 'ai', event: 'session_photoAI' },
    pictures: {
      own: 'buttonDesignPhotoAi',
      ofTheme: 'ai_{language}',
      ownOnMirror: 'mirrorboothDesignPhotoAi',
      ofMirrorTheme: 'aiphoto',
    },
  },
  video: {
    word: 'video',
    shortWord: 'video',
    takes: 'clip',
    isVideo: true,
    templates: { design: 'videoTemplateDesign', selectedId: 'selectedVideoTemplateID' },
    templateNames: ['SETTING_OVERLAYS_VIDEO'],
    effects: { list: 'selectedVideoFilters', films: 'videoEffectsFiles', randomSong: 'videoJukeboxRandom' },
    messages: { email: 'emailBodyVideo', sms: 'smsVideoTextMessage' },
    button: { offered: 'showVideo', name: 'MENU_OPTION_VIDEO', icon: 'video', event: 'session_video' },
    pictures: {
      own: 'buttonDesignVideo',
      ofTheme: 'video',
      ownOnMirror: 'mirrorboothButtonDesignVideo',
      ofMirrorTheme: 'video',
    },
  },
  boomerang: {
    word: 'boomerang',
    shortWord: 'boomerang',
    takes: 'clip',
    isVideo: true,
    templates: { design: 'boomerangTemplateDesign', selectedId: 'selectedBoomerangTemplateID' },
    templateNames: ['SETTING_OVERLAYS_BOOMERANG'],
    effects: { list: 'selectedBoomerangFilters', films: 'boomerangEffectsFiles', randomSong: 'boomerangJukeboxRandom' },
    messages: { email: 'emailBodyBoomerangGif', sms: 'smsBoomerangGifTextMessage' },
    button: { offered: 'showBoomerang', name: 'MENU_OPTION_BOOMERANG', icon: 'boomerang', event: 'session_boomerang' },
    pictures: {
      own: 'buttonDesignBoomerang',
      ofTheme: 'boomerang',
      ownOnMirror: 'mirrorboothButtonDesignBoomerang',
      ofMirrorTheme: 'boomerang',
    },
  },
  slomo: {
    word: 'slomo',
    shortWord: 'slomo',
    takes: 'clip',
    isVideo: true,
    templates: { design: 'slomoTemplateDesign', selectedId: 'selectedSlomoTemplateID' },
    templateNames: ['SETTING_OVERLAYS_SLOMO'],
    effects: { list: 'selectedSlomoFilters', films: 'slomoEffectsFiles', randomSong: 'slomoJukeboxRandom' },
    messages: { email: 'emailBodyVideo', sms: 'smsVideoTextMessage' },
    button: { offered: 'showSlomo', name: 'MENU_OPTION_SLOMO', icon: 'slomo', event: 'session_slomo' },
    pictures: {
      own: 'buttonDesignSlomo',
      ofTheme: 'slomo',
      ownOnMirror: 'mirrorboothButtonDesignSlomo',
      ofMirrorTheme: 'slomo',
    },
  },
  /** Photos in quick succession, as a video and on a printed sheet. */
  animatedvideogif: {
    word: 'gif_animated',
    shortWord: 'gif',
    takes: 'photos',
    isVideo: true,
    templates: { design: 'photoBurstVideoTemplateDesign', selectedId: 'selectedPhotoBurstVideoTemplateID' },
    templateNames: ['SETTING_OVERLAYS_ANIMATED_GIF'],
    effects: { list: 'selectedBurstFilters', films: 'gifAnimatedEffectsFiles', randomSong: 'gifAnimatedJukeboxRandom' },
    messages: { email: 'emailBodyPhotoBurst', sms: 'smsPhotoBurstTextMessage' },
    button: { offered: 'showBurstGif', name: 'MENU_OPTION_ANIMATED_GIF', icon: 'gif', event: 'session_animatedgif' },
    pictures: {
      own: 'buttonDesignGif',
      ofTheme: 'gif_{language}',
      ownOnMirror: 'mirrorboothButtonDesignGif',
      ofMirrorTheme: 'animatedgif',
    },
  },
  /** That sheet. */
  animatedgif: {
    word: 'gif_still',
    shortWord: null,
    takes: null,
    isVideo: false,
    templates: { design: 'photoBurstPhotoTemplateDesign', selectedId: 'selectedPhotoBurstPhotoTemplateID' },
    templateNames: ['SETTING_OVERLAYS_PHOTO', 'SETTING_OVERLAYS_ANIMATED_GIF'],
    effects: null,
    messages: { email: null, sms: 'smsPhotoBurstTextMessage' },
    button: null,
    pictures: null,
  },
  /** A photo's tile on the mosaic wall. */
  mosaic: { ...reserved, word: 'mosaic' },
  facefun: reserved,
  funimate: reserved,
} as const satisfies Record<KalvionSessionType, SessionTypeFacts>

export const allSessionTypes = Object.keys(sessionTypes) as KalvionSessionType[]

/** Whether a session takes single photos, whatever becomes of them. */
export const isPhotoType = (type: KalvionSessionType) => sessionTypes[type].takes === 'photos'

/** Whether its result is a picture. */
export const makesPicture = (type: KalvionSessionType) => isPhotoType(type) && !sessionTypes[type].isVideo

/** By its word, or by its own name, which older files have. */
export const findTypeByWord = (text: string) =>
  allSessionTypes.find((type) => {
    const { word } = sessionTypes[type]
    return word && (word === text || type === text)
  })

/** By the word that some settings and shared files have for it. */
export const findTypeByShortWord = (isRight: (word: string) => boolean) =>
  allSessionTypes.find((type) => {
    const { shortWord } = sessionTypes[type]
    return shortWord && isRight(shortWord)
  })
