// The records inside the preferences that several parts of the booth read and write. All are plain JSON.
import type { KalvionSessionType, SharingAction } from './enums.ts'

type Id = number | string

/** One node of the event's settings tree: a menu section, a page of it, a row of the page, or a row inside a row. */
export interface EventDataNode {
  /** The setting's key in snake_case, or the id of a section or page. */
  key?: string
  title?: string
  description?: string
  /** The kind of row, such as "toggle" or "listbox". */
  option?: string
  value?: string | number | boolean | null
  default?: string
  placeholder?: string
  detail?: EventDataDetail[]
  childs?: EventDataNode[]
}

/** A parameter of a settings row, such as its limits or its choices. */
export interface EventDataDetail {
  key?: string
  /** For choices: a JSON object from stored codes to labels. */
  values?: string
  default?: string
}

/** The device's copies of the files of one setting, both lists in the same order. */
export interface DownloadedFileSetting {
  filename: string[]
  id: Id[]
}

/** What operators upload for a screen: a path, several of which one is drawn, or the backend's names until they are here. */
export type OwnFiles = string | readonly string[] | null

/** A settings page that the operator marked with a star. */
export interface FavoriteMenuItem {
  key: string
  title: string
  section?: string
  order: number
}

export interface MenuOpenedState {
  title: string
  opened: boolean
}

/** What a guest's own QR code says when it starts a session. */
export interface QrToStartData {
  email?: string
  sms?: string
  whatsapp?: string
}

/** What guests can ask for: all but the upload, which comes first. */
export type MessageAction = Exclude<SharingAction, 'aws'>

/** One wish to share a file: who gets it, how, and how far it has come. */
export interface SharingEntry<Action = SharingAction> {
  action: Action
  finished: boolean
  uploaded: boolean
  cloudOrigin: boolean
  error: number | string | null
  body?: string
  email?: string
  phoneNr?: string
  url?: string
  /** Of an upload, how often its file has been replaced since. */
  version?: number
}

/** A recipient whom a guest named while the result was being made. */
export interface EarlySharingOption {
  type: MessageAction
  /** The address, or the number with "+" and the dial code. */
  value: string
  id: number
  /** The code with which a guest has started the session named them. */
  fromCode?: boolean
}

/** One effect, clip or sound of a session type's video. */
export interface VideoEffectEntry {
  id: string
  /** A text of `VideoEffect`: it tells the kind of the entry. */
  effect: string
  key: string
  /** Fractions of the finished video's duration. */
  timeStart: number
  timeEnd: number
  countable: boolean
  fullLength?: boolean
  displayPercentage?: boolean
  /** Seconds, for effects of a fixed length. */
  maxLength?: number
  color?: string
  smoothing?: number
  threshold?: number
  uri?: string | string[]
  randomize?: boolean
}

/** The templates of a session type, as lists side by side: the same position belongs to the same template. */
export interface TemplateDesign {
  overlays: string[]
  previews: string[]
  templateID: Id[]
  overlayFileIDs?: Id[]
  previewFileIDs?: Id[]
  previewCaptions?: string[]
  /** Paths of `TemplateLayout` files. An offline event has one name in place of a list. */
  positioning?: string[] | string
  backgroundURL?: string[] | string
  is4k?: boolean[]
}

/** Where photos, codes and captions stand on a finished picture, in its pixels. */
export interface TemplateLayout {
  width: number
  height: number
  /** How many photos the session takes. */
  numberOfPhotos: number
  photos: TemplatePhotoSlot[]
  positionQR: { type: string; centerX: number; centerY: number; width: number; height: number }[]
  isStrip?: boolean
  isStripChecked?: boolean
  stripWidth?: number
  stripHeight?: number
  customTemplate?: boolean
  customTexts?: { type: string; options: { text: string } }[]
  version: number
}

export interface TemplatePhotoSlot {
  /** Which photo the slot shows, from 0. Without one it is the slot's position in the list. */
  photoId?: number
  centerX: number
  centerY: number
  width: number
  height: number
  /** Radians, clockwise. */
  rotation?: number | null
  type?: 'regular' | 'AI'
  backgroundColor?: string
}

/** A scene that the AI service can put guests into. */
export interface AIScene {
  id: Id | null
  name: string
  preview: string
  preview_landscape: string
  category: string
  prompt?: string
  change_faces?: boolean
  seed?: Id
  composition_id?: Id
  /** Of its picture, when that is an uploaded file of a custom filter or a composition. */
  file_id?: Id
}

/** A style that guests can choose for their AI picture: one of the service's, or of the event's own. */
export interface WorkflowStyle {
  id: number
  name: string
  title: string
  /** The id of its group. */
  category: string
  /** The address of a picture in this style, or of the picture that it needs. */
  preview: string
  /** The address of a picture of one person in this style. */
  preview_filter?: string
  visible: boolean
  /** Its place among others: the lowest comes first. */
  priority?: number
  /** Parts styles with the same id. */
  key?: number
  allow_group?: boolean
  /** Where guests go into the background. */
  mask?: string
  /** The pictures that guests are to be composed with. */
  compositions?: string[]
  seed?: Id
  prompt?: string
}

/** A file in the second screen's carousel. */
export interface ExScreenCarouselFile {
  path: string
  uploaded: boolean
}

/** The experience that the running session belongs to. */
export interface ExperienceSessionData {
  key: string
  type: KalvionSessionType | 'gif'
  template: TemplateLayout
  prompt?: string
  showChoice?: boolean
  choices?: { question: ExperienceTexts; options: (ExperienceTexts & { value: string })[] }
  choiceBackground?: string
  sessionChoiceVal?: string
  animatedOverlay?: boolean
  animatedOverlayPath?: string
  animatedOverlay2?: boolean
  animatedOverlay2Path?: string
  backgroundMusic?: boolean
  backgroundMusicPath?: string
  mixSessionSoundWithMusic?: boolean
  useSessionSound?: boolean
  stopBgMusicInSession?: boolean
  showSessionOverlay?: boolean
  showSessionOverlayAnimated?: boolean
  sessionOverlayPath?: string
  overlayOnSessionStart?: boolean
  stillOverlay?: boolean
  stillOverlayPath?: string
  karaoke?: { lyrics: string }
  /** Seconds. */
  maxRecordingTime?: number
  outline?: string
  blackwhite?: boolean
  sharing?: {
    iconContainerColor?: string
    iconColor?: string
    headerIcons?: string
    /** Several colours make a gradient. */
    headerContainerColor?: string | string[]
    headerTextColor?: string
    textColor?: string
  }
}

export type ExperienceTexts = { en: string; es: string; pt: string }

/** A tile of the experience booth: a game when it has a `gamePath`, else an experience. */
export interface ExperienceItem {
  key: string
  name: string
  experienceImage?: string
  gameImage?: string
  gamePath?: string
  backgroundImage: string
  titleImage: string
  thumbNail: string
  info: string
}
