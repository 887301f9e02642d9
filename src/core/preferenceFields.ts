// Everything the booth remembers about its event and its device: each field with its default, which also gives its type.
// Fields of a backend setting are named after its key ("timeout_sharing" is `timeoutSharing`). A stored record is JSON, and
// null means that nothing is set.
import { t } from '../i18n/i18n.ts'
import {
  CameraLens,
  CameraType,
  HypersmoothID,
  type KalvionSessionType,
  Languages,
  Size,
  SlomoRates,
  Sort,
  Stabilisation,
  VideoQuality,
} from './enums.ts'
import { PRINT_WCM_IP_WIRELESS, PrinterConnectionType, QUENVAR_IP_WIRED, QUENVAR_IP_WIRELESS } from './printers.ts'
import type {
  AIScene,
  DownloadedFileSetting,
  EventDataNode,
  ExperienceItem,
  ExperienceSessionData,
  ExScreenCarouselFile,
  FavoriteMenuItem,
  MenuOpenedState,
  QrToStartData,
  SharingEntry,
  TemplateDesign,
  VideoEffectEntry,
} from './records.ts'
import { colorSwatches, light_theme } from './themeColors.ts'

const photoTemplates = (): TemplateDesign => ({
  overlays: [],
  previews: [],
  backgroundURL: [],
  positioning: [],
  templateID: [],
})
const videoTemplates = (): TemplateDesign => ({ overlays: [], previews: [], templateID: [], is4k: [] })

/** A colour matrix of 20 numbers, row by row. */
type ColorMatrix = number[]

export const defaultPreferences = {
  // Event identity and access
  /** The loaded event's settings tree as the backend delivered it; the settings framework reads every page's rows from it. Not set without an event. */
  eventData: null as EventDataNode[] | null,
  /** Bearer token of the loaded backend event; sent with every backend call. Not set for events of the older backend and without an event. */
  eventToken: null as string | null,
  /** Backend base address of the loaded event: the production address (`NEW_API_KALVION_PROD`) for "prod", the test address (`NEW_API_KALVION_DEV`) for "test", otherwise the address given by the activation. Readers choose test services only when it equals the test address. */
  env: '',
  /** Id of the loaded event; not set means no event is loaded. */
  eventID: null as number | string | null,
  /** Status of the event as the backend reports it (for example "active"). */
  eventStatus: '',
  /** Access key of the event taken from its activation QR code or link; sent when the event is reloaded or closed. */
  eventAccessKey: null as string | null,
  /** Kept false by every event load; the update-in-progress flags live in `StateManager` and `UpdatingEventData`. */
  eventIsUpdating: false,
  /** Public gallery token of the event's owner; forms the public web-gallery address of a file. */
  userToken: null as string | null,
  /** Event name shown in the main header and written into debug-log lines. */
  eventName: '',
  /** Interface language of the event as the backend setting gives it: a language code such as "en" or a locale code such as "en-US", "es-ES" or "pt-BR"; the shell switches the interface to it. */
  language: Languages.EN as string,
  /** Interface language used while a demo event is loaded (operator's choice on the device). */
  demoLanguage: Languages.EN as string,
  /** Set when a live settings message changed the language; the application shell reloads the event in the new language and clears it. */
  languageUpdateNeeded: false,
  /** Two-letter country code of the event; decides whether the GDPR consent rules apply and which telephone country code SMS sending uses. */
  country: '',
  /** Settings are protected by scanning the event QR code (backend setting "app_protection_mode" equal to "qr_code"). */
  qrRequired: false,
  /** Settings are protected by the passcode (backend setting "app_protection_mode" equal to "passcode"). */
  passwordRequired: false,
  /** The event's settings passcode of five digits, set by the operator; an entry is compared with it as a number. Not set means none. */
  passcode: null as number | string | null,
  /** Seconds left of the passcode lock-out: set to 10 after more than five wrong entries and counted down once a second; 0 means not blocked. */
  passwordAttemptBlockedTime: 0,
  /** Count of wrong passcode entries since the last right one. */
  passwordAttemps: 0,
  /** Managing the local gallery requires the settings protection (QR code or passcode). */
  restrictManageGallery: false,
  /** Id of the event owner's account; forms the object-storage folder of the event's files. */
  qzUserID: null as number | string | null,
  /** Storage region of the event's files as the backend names it ("US" or another region). */
  galleryBucketName: null as string | null,
  /** Object-storage bucket of the event's files, chosen by the event loader from the region. */
  galleryBucketID: null as string | null,
  /** The loaded event is one of the built-in demo events. */
  isDemoEvent: false,
  /** The loaded event was activated as a test event. */
  isTestingEvent: false,
  /** Number of the next capture session; starts at 1, is the first field of every media file name (`MediaFileName`) and survives event loads. */
  sessionID: 1,
  /** Name of the event's folder for event files (empty without an event). */
  folderName: '' as string | undefined,
  /** The device runs as an online-sync station for the event (no capture, gallery synchronisation only). */
  onlineSyncMode: false,
  /** Object-storage key prefix of the event's files for events of the older backend. */
  galleryAmazonPrefix: null as string | null | undefined,
  /** Object-storage region of the event's bucket; a backend event load sets "us-east-1". */
  galleryAmazonRegion: null as string | null,
  /** Sharing token of the gallery of an older-backend event. */
  gallerySharingToken: null as string | null | undefined,

  // Interface and menus
  /** The main screen's header buttons are collapsed behind one expand button. */
  collapseMenu: true,
  /** Colour theme of the application: "light" or "dark". */
  appTheme: 'light',
  /** Size of the session buttons on the main screen: "100" (large) or "50" (small). */
  iconSizes: '100',
  /** Settings rows show their description under the title. */
  showDescription: true,
  /** Animated list items and screen animations are played. */
  showAppAnimations: true,
  showGallery: true,
  /** The main screen shows the live-view toggle. */
  showLiveview: true,
  showSettings: true,
  /** The main screen shows its header with event name and event id. */
  showHeader: true,
  /** The settings menu shows the help button. */
  showHelp: true,
  /** The settings menu shows the favourites button. */
  showFavoriteSettings: true,
  /** Grid size of the local gallery, a `Size` value. */
  galleryGridSize: Size.M as Size,
  /** Size of the event logo in the local gallery, a `Size` value (`Size.S` gives a 40-unit logo, anything else 80). */
  galleryLogoSize: Size.D as Size,
  /** Sort order of the local gallery, a `Sort` value. */
  gallerySortOrder: Sort.RECENT as Sort,
  showPhoto: true,
  showPhotoAi: false,
  /** Photo, AI photo and animated-GIF sessions let the guest type the template's caption texts. */
  showPersonalizeCaptions: false,
  /** Open or closed state of each section of the side menu, by section title. */
  menuOpenedStates: [] as MenuOpenedState[],
  /** Settings pages marked as favourites, each with its page key and order. */
  favoriteMenuItems: [] as FavoriteMenuItem[],

  // Session flow and time-outs
  /** Seconds of countdown before a video recording starts. */
  countdownVideo: 0,
  /** Seconds of countdown before the first photo. */
  countdownPhotos: 0,
  /** A beep sounds on every countdown second. */
  beepSounds: false,
  /** The device torch flashes during the countdown (device cameras only). */
  flashCountdown: false,
  /** The main screen shows the live camera picture as its background. */
  liveviewBg: false,
  /** A white screen flashes when a photo is taken. */
  screenFlash: true,
  /** Guests enter their sharing addresses while their media are being processed. */
  earlySharing: false,
  /** The overlay preview over the front camera's picture is mirrored. */
  mirrorOverlayPreview: false,
  /** Sound plays on the device while a second screen is connected. */
  audioInDevice: false,
  /** The main screen's live background shows the chosen overlay. */
  showOverlaysLiveviewBg: false,
  /** Session type whose overlays the main screen's live background uses. */
  useOverlayFromFunction: null as KalvionSessionType | null,
  /** Index of the overlay within that session type's overlays. */
  useOverlayFromFunctionIndex: 0,
  /** Guests may retake a photo or video during the session or from the sharing screen. */
  retakePhotoVideo: false,
  idleLockScreen: false,
  /** PIN that unlocks the lock screen, chosen by the operator; not set means none. */
  idleLockScreenPin: null as string | null,
  /** Time of day, written as two-digit hours, a colon and two-digit minutes, from which the lock screen is shown. */
  idleLockScreenStartTime: null as string | null,
  /** Overlays are shown over the live picture during the session. */
  showOverlaysOnSession: true,
  /** Seconds the guest has on the sharing screen. */
  timeoutSharing: 4,
  /** Seconds on the sharing screen when the session was started by a QR code (0: use `timeoutSharing`). */
  timeoutSharingQr: 0,
  /** Seconds the thank-you screen is shown (0: no thank-you screen). */
  timeoutThanks: 12,
  /** Seconds of idleness on the main screen before the attract screen is shown. */
  timeoutAttract: 30,
  /** Seconds the retake offer is shown (readers fall back to 5). */
  timeoutRetake: 5,
  /** Seconds the early-sharing overlay waits (readers fall back to 30). */
  timeoutEarlySharing: 30,

  // Triggers
  /** A rotation of the device (spinner platform) starts the session. */
  motionTrigger: false,
  /** Recording stops after one full 360-degree turn. */
  motionTriggerAutostop: false,
  /** Degrees of rotation at which the motion trigger starts the session. */
  motionTriggerOffset: 20,
  /** Guests start a session by showing a QR code to the camera. */
  useQrToStart: false,
  /** Payload of the QR code that started the current session (its e-mail and phone number are used for sharing); not set outside such a session. */
  qrToStartData: null as QrToStartData | null,
  /** Background picture or video of the trigger screen; empty or not set means the built-in background. */
  addTriggerBackground: '' as string | null,

  // Camera and capture devices
  /** Camera source, a `CameraType` value. */
  camera: CameraType.FRONT as CameraType,
  /** Frame rate of the device camera, a `SlomoRates` value. */
  cameraFps: SlomoRates._30,
  /** Exposure correction of the device camera. */
  cameraExposure: 0,
  /** Recording resolution of the device camera {height, width} in pixels. */
  cameraRecordingResolution: { height: 1080, width: 1920 },
  /** Video stabilisation mode of the device camera ("off" or a mode the camera offers). */
  cameraStabilizationMode: 'off',
  /** Lens of the front camera, a `CameraLens` value. */
  frontCameraLensType: CameraLens.WIDE as CameraLens,
  /** Lens of the back camera, a `CameraLens` value. */
  backCameraLensType: CameraLens.WIDE as CameraLens,
  /** Frame rate of GoPro slow-motion recordings, a `SlomoRates` value. */
  goproSlomoRate: SlomoRates._120,
  /** The connected GoPro uses the older control interface. */
  goproLegacy: false,
  /** The end of GoPro recordings is trimmed during processing. */
  goproTrimEnd: false,
  /** The last GoPro recording is deleted from the camera after it was downloaded. */
  goProDeleteLastMedia: true,
  /** The GoPro connection tutorial was shown once. */
  goProTutorialShown: false,
  /** Address of the GoPro on its USB network link; not set means the wireless address. */
  goProHost: null as string | null,
  /** GoPro stabilisation, a `HypersmoothID` value. */
  goProStabilization: HypersmoothID.Off,
  /** Name of the connected system camera (empty when none). */
  dslrConnectedCamera: '',
  /** With a system camera selected, videos are recorded with the device's front camera. */
  dslrUseDeviceFrontCamera: false,
  /** Rotation applied to system-camera photos, in degrees. */
  dslrPhotoRotation: 0,
  /** Rotation applied to system-camera videos, in degrees. */
  dslrVideoRotation: 0,
  /** Capture rate of device-camera slow motion, a `SlomoRates` value. */
  slomoFPSRate: SlomoRates._30,
  /** ISO of the high-speed camera (0: automatic). */
  cameraISO: 0,
  /** Shutter speed of the high-speed camera (not set: automatic). */
  cameraShutterSpeed: null as number | null,
  /** Frame rate of exported videos, a `SlomoRates` value. */
  exportFps: SlomoRates._30,
  /** Result of the device-camera compatibility test; not set until the test has run. */
  cameraCompatible: null as boolean | null,

  // Consent
  /** Consent text shown before a session. */
  gdprDescriptionText: t('SHARE_SESSION_GDPR_CONSENT'),
  /** Consent line shown with the e-mail and consent check boxes. */
  gdprDisclaimerText: t('SHARE_GDPR_CONSENT'),
  /** The consent check box starts ticked. */
  gdprDefaultOn: false,
  /** No file is uploaded to the web: the send-out queue keeps no upload entries. */
  gdprDisableUploads: false,
  /** Every sharing function asks for consent. The event loader sets it whenever the event's country is one where GDPR applies (`forceGDPR`) and otherwise takes the setting "disclaimer_all_functions". */
  disclaimerAllFunctions: false,
  /** A consent screen comes before each session (together with `disclaimerAllFunctions`). */
  inSessionConsent: false,

  // Photo, GIF and AI effects
  /** Photos taken in an animated-GIF session. */
  totalGifPhotos: 4,
  /** Seconds of countdown before every GIF photo after the first. */
  gifInbetweenTime: 1,
  /** JSON text of the list of built-in AI styles chosen for the AI photo session. */
  customizeFiltersBuiltInSelected: null as string | null,
  /** Custom clothing pictures of the AI photo session. */
  customizeFiltersClothes: null as DownloadedFileSetting | null,
  /** Custom background pictures of the AI photo session. */
  customizeFiltersBackground: null as DownloadedFileSetting | null,
  /** Mask pictures that go with the custom AI backgrounds. */
  customizeFiltersBackgroundMask: null as DownloadedFileSetting | null,
  /** JSON text of a list of {background, mask} pairs that tie each custom AI background to its mask (matched by file name). */
  customizeFiltersBackgroundRelation: null as string | null,
  /** Pictures of the custom AI filter. */
  customizeFiltersCustomFilterFiles: null as DownloadedFileSetting | null,
  /** Pictures of the custom AI composition. */
  customizeFiltersCustomCompositionFiles: null as DownloadedFileSetting | null,
  /** The AI photo effect starts by itself once the photo is taken. */
  peAiAutoStart: false,
  /** Custom AI filters of the event, built by the event loader from the event's AI settings. */
  photoAICustomFilters: [] as AIScene[],
  /** Photo effects are applied to animated-GIF photos too. */
  peUsePhotoEffectsInGif: false,
  /** The basic AI scenes are offered in the AI photo session. */
  peAiBasicEnabled: true,
  /** AI scenes chosen for the event (built-in scenes), built by the event loader. */
  photoAISelectedScenes: null as AIScene[] | null,
  /** The event's own AI scenes, built by the event loader. */
  photoAICustomScenes: [] as AIScene[],
  /** AI scene or style picked for the current AI photo session; not set until the guest picks one. */
  photoAISelectedID: null as number | string | null,
  /** The operator's own background files for background replacement. */
  bgBackgroundFilesUser: null as DownloadedFileSetting | string | null,
  /** An effect is on when it is set, and null when it is off, never false. The pairs are its amount, from 0 to 1, and 1. */
  selectedPhotoFilters: {
    backgroundGallery: {
      /** The chosen background; empty for none. */
      selectedPath: '',
      /** Backgrounds to draw from at random. */
      selectedPaths: [] as string[],
      random: false,
      /** One random background is drawn once and kept in `randomFixedPath`. */
      randomFixed: false,
      randomFixedPath: '',
      /** The guest chooses the background during the session. */
      selectInSession: false,
      /** The guest chooses once for all photos of the session. */
      selectOnceInSession: false,
      /** One background for each photo of a strip. */
      stripBackgrounds: [] as string[],
      /** Only the operator's own backgrounds are offered. */
      customOnly: false,
      /** The online service removes the background, not the device. */
      onlineRemove: false,
      transparentBg: false,
    },
    beautifier: null as true | null,
    glam: null as ColorMatrix | true | null,
    effectBeautifierIntensity: [1, 1] as [amount: number, one: number],
    blackwhite: null as true | null,
    blackwhitePercentage: [1, 1] as [amount: number, one: number],
    old: null as ColorMatrix | null,
    colorFilter: null as ColorMatrix | null,
    colorFilterID: null as number | string | null,
    enhance: null as ColorMatrix | null,
    hue: null as true | null,
    huePercentage: [0.5, 1] as [amount: number, one: number],
    saturate: null as true | null,
    saturatePercentage: [0.2, 1] as [amount: number, one: number],
    contrast: null as true | null,
    contrastPercentage: [0.22, 1] as [amount: number, one: number],
    brightness: null as true | null,
    brightnessPercentage: [0.15, 1] as [amount: number, one: number],
  },

  // Photo mosaic
  /** The mosaic settings page shows its layout tab. */
  photoMosaicTabLayout: true,
  /** The mosaic settings page shows its marking tab. */
  photoMosaicTabMarking: false,
  /** The mosaic settings page shows its export tab. */
  photoMosaicTabExport: false,
  /** Photo sessions add each photo to the mosaic. */
  mosaicLayoutEnablePhoto: false,
  /** The artwork picture that the mosaic reproduces. */
  mosaicLayoutArtworkFile: null as string | null,
  /** The artwork fills the whole wall; when false the positioning fields place it. */
  mosaicLayoutFitImage: true,
  /** Opacity of the artwork over the tiles, in percent. */
  mosaicLayoutOpacity: 50,
  /** The guest's background is removed from mosaic photos. */
  mosaicLayoutBgRemoval: true,
  /** Columns of the mosaic grid. */
  mosaicLayoutColumns: 20,
  /** Rows of the mosaic grid. */
  mosaicLayoutRows: 8,
  /** Overlay (template) of the mosaic tiles. */
  mosaicLayoutOverlay: null as string | null,
  /** Width of the artwork in percent of the wall (used when the artwork does not fill the wall). */
  mosaicLayoutPositioningWidth: 100,
  /** Height of the artwork in percent of the wall. */
  mosaicLayoutPositioningHeight: 100,
  /** Horizontal offset of the artwork in percent. */
  mosaicLayoutPositioningX: 0,
  /** Vertical offset of the artwork in percent. */
  mosaicLayoutPositioningY: 0,
  /** Colour of the tile borders on the mosaic wall (empty: none). */
  mosaicMarkingWallBorderColor: '',
  /** Background colour of the mosaic wall (empty: none). */
  mosaicMarkingWallBackgroundColor: '',
  /** Colour of the position labels on the wall. */
  mosaicMarkingWallTextColor: '',
  /** Size factor of the position labels on the wall. */
  mosaicMarkingWallTextSize: 5,
  /** Colour of the position label printed on each mosaic photo. */
  mosaicMarkingPhotoTextColor: '',
  /** Outline colour of that label. */
  mosaicMarkingPhotoTextStrokeColor: '',
  /** Size factor of that label. */
  mosaicMarkingPhotoTextSize: 4,
  /** Alignment of that label (a text alignment name; empty: default). */
  mosaicMarkingPhotoTextAlignment: '',
  /** JSON text of the mosaic's export state (positions already filled); not set when none. */
  mosaicExportData: null as string | null,
  /** The mosaic wall shows the tile positions also in mosaic-only display. */
  mosaicShowPositions: false,

  // Video and video effects
  /** Video output is compressed with `videoCompression`; when false no compression is applied (`VideoQuality.OFF`). */
  applyCompression: true,
  /** Compression level of video output, a `VideoQuality` value. */
  videoCompression: VideoQuality.HQ as VideoQuality,
  /** Video output aims at `videoTargetMaxSize` instead of a compression level. */
  videoCustomSize: false,
  /** Target size of video output in megabytes. */
  videoTargetMaxSize: 10,
  /** The main screen offers the slow-motion session. */
  showSlomo: true,
  showVideo: true,
  /** The main screen offers the animated-GIF (burst) session. */
  showBurstGif: true,
  showBoomerang: true,
  /** Recording time of slow-motion clips in seconds. */
  slomoRecordingTime: 3.5,
  /** Stabilisation of video processing, a `Stabilisation` value (the event loader converts the setting with `getVideoStabSettings`). */
  videoStabilisation: Stabilisation.OFF,
  /** The slow-motion clip is followed by itself in reverse. */
  slomoBoomerang: false,
  /** Guests may record several clips in one video session. */
  multiVideo: false,
  /** The next clip starts recording by itself after one finishes. */
  multiVideoAutoSkip: false,
  /** JSON text of the extra clips of a multi-clip video session (empty: none). */
  videoExtraClips: '',
  /** Recording time of the boomerang clip in seconds. */
  boomerangBounceDuration: 1.5,
  /** Speed factor of the boomerang after processing. */
  boomerangSpeed: 2,
  /** Times the boomerang goes forth and back. */
  boomerangRepeats: 4,
  /** Effect list of the animated-GIF video, rebuilt by the event loader from the event's effect settings. */
  selectedBurstFilters: [] as VideoEffectEntry[],
  /** Effect list of boomerang sessions. */
  selectedBoomerangFilters: [] as VideoEffectEntry[],
  /** Effect list of slow-motion sessions (as above; also holds the reverse entry of `slomoBoomerang`). */
  selectedSlomoFilters: [] as VideoEffectEntry[],
  /** Effect list of video sessions. */
  selectedVideoFilters: [] as VideoEffectEntry[],
  /** Seconds each photo is shown in the processed GIF video. */
  gifFrameDuration: 0.5,
  /** Video effects are switched on for video sessions (mirror of the setting; the effect lists are what processing reads). */
  vfVideo: false,
  /** Video effects are switched on for boomerang sessions (mirror of the setting). */
  vfBoomerang: false,
  /** Video effects are switched on for slow-motion sessions (mirror of the setting). */
  vfSlomo: true,
  /** Video effects are switched on for animated-GIF sessions (mirror of the setting). */
  vfGifAnimated: false,
  /** Uploaded effect files (overlays, clips) of video sessions. */
  videoEffectsFiles: [] as string[],
  /** Uploaded effect files of boomerang sessions. */
  boomerangEffectsFiles: [] as string[],
  /** Uploaded effect files of slow-motion sessions. */
  slomoEffectsFiles: [] as string[],
  /** Uploaded effect files of animated-GIF sessions. */
  gifAnimatedEffectsFiles: [] as string[],
  /** Maximum recording time of a video session in seconds. */
  videoMaximumDuration: 90,
  /** Preroll clip of video sessions; the effect-list builder of the event loader puts it into the session's effect list as the `PREROLL` entry when the event's preroll setting is set. */
  videoPre: null as string | null,
  /** Postroll clip of video sessions; becomes the `POSTROLL` entry in the same way. */
  videoPost: null as string | null,
  /** Preroll clip of slow-motion sessions. */
  slomoPre: null as string | null,
  /** Postroll clip of slow-motion sessions. */
  slomoPost: null as string | null,
  /** Preroll clip of boomerang sessions. */
  boomerangPre: null as string | null,
  /** Postroll clip of boomerang sessions. */
  boomerangPost: null as string | null,
  /** Sound files of video sessions; the effect-list builder of the event loader makes the sound entry of the effect list from it (one file: `AUDIO`, several: `JUKEBOX`, unless the event's sound-type setting says otherwise), and the video-effects editor shows it. */
  videoAudio: null as DownloadedFileSetting | null,
  /** Sound files of slow-motion sessions. */
  slomoAudio: null as DownloadedFileSetting | null,
  /** Sound files of boomerang sessions. */
  boomerangAudio: null as DownloadedFileSetting | null,
  /** Sound files of animated-GIF sessions. */
  gifAnimatedAudio: null as DownloadedFileSetting | null,
  /** The jukebox of video sessions picks a random song instead of letting the guest choose. */
  videoJukeboxRandom: true,
  /** Same for boomerang sessions. */
  boomerangJukeboxRandom: true,
  /** Same for slow-motion sessions. */
  slomoJukeboxRandom: true,
  /** Same for animated-GIF sessions. */
  gifAnimatedJukeboxRandom: true,

  // External screen
  /** A second screen (TV) function is in use: the event loader sets it when "tv_functions_no_tv" is false and one of "tv_functions_standby", "tv_functions_slideshow", "tv_functions_show_session" or "tv_functions_show_both" is true. */
  externalScreen: false,
  /** No second-screen function is chosen. */
  tvFunctionsNoTv: true,
  /** The second screen shows a standby picture. */
  tvFunctionsStandby: false,
  /** The second screen shows the live session. */
  tvFunctionsShowSession: false,
  /** The second screen shows a slideshow of the event's media. */
  tvFunctionsSlideshow: false,
  /** The second screen shows the live session and the slideshow between sessions. */
  tvFunctionsShowBoth: false,
  /** The second screen shows the photo mosaic wall. */
  tvFunctionsMosaic: false,
  /** The second screen stands vertically. */
  standbyTvVertical: false,
  /** The vertical screen is turned to the right. */
  standbyTvOrientationVerticalRight: false,
  /** Custom picture or video shown (empty: default). */
  standbyTvCustomBackgroundFile: '' as string | null,
  /** The second screen stands vertically. */
  showSessionTvVertical: false,
  /** The vertical screen is turned to the right. */
  showSessionTvOrientationVerticalRight: false,
  /** The replay of the result is shortened. */
  showSessionTvShortReplay: false,
  /** The replay of the result is skipped. */
  showSessionTvSkipReplay: false,
  /** The live camera picture is shown during the countdown. */
  showSessionTvLiveview: false,
  /** A carousel of recent media is shown. */
  showSessionTvPhotoCarousel: false,
  /** The carousel is hidden while a session runs. */
  showSessionTvHidePhotoCarousel: false,
  /** The event logo (`appBrandingEventLogo`) is shown on the second screen. */
  showSessionTvToggleCompanyLogo: false,
  /** The session animations are played on the second screen. */
  showSessionTvAnimations: false,
  /** A thank-you screen follows each session. */
  showSessionTvThankYouScreen: false,
  /** Custom background (empty: default). */
  showSessionTvCustomBackgroundFile: '' as string | null,
  /** The second screen stands vertically. */
  showSlideshowTvVerticalTv: false,
  /** The vertical screen is turned to the right. */
  showSlideshowVerticalOrientationRight: false,
  /** Seconds per slide. */
  showSlideshowTvSlideshowTime: 5,
  /** Advertisement shown between slides (empty: none). */
  showSlideshowAdvertisementFile: '' as string | null,
  /** The advertisement comes after this many slides. */
  showSlideshowAdvertisementAfterSlides: 1,
  /** A carousel of recent media is shown. */
  showSlideshowTvPhotoCarousel: false,
  /** The carousel is hidden while a session runs. */
  showSlideshowTvHidePhotoCarousel: false,
  showSlideshowTvCustomBackgroundFile: '' as string | null,
  /** Seconds per slide. */
  showBothTvSlideshowTime: 5,
  /** Advertisement between slides. */
  showBothTvAdvertisementFile: '' as string | null,
  /** The advertisement comes after this many slides. */
  showBothTvAdvertisementAfterSlides: 1,
  /** The second screen stands vertically. */
  showBothTvVerticalTv: false,
  /** The vertical screen is turned to the right. */
  showBothVerticalOrientationRight: false,
  showBothTvShortReplay: false,
  showBothTvSkipReplay: false,
  /** The live picture is shown during the countdown. */
  showBothTvLiveview: false,
  /** A carousel of recent media is shown. */
  showBothTvPhotoCarousel: false,
  /** The carousel is hidden while a session runs. */
  showBothTvHidePhotoCarousel: false,
  /** The event logo is shown on the second screen. */
  showBothTvToggleCompanyLogo: false,
  /** The session animations are played on the second screen. */
  showBothTvAnimations: false,
  /** A thank-you screen follows each session. */
  showBothTvThankYouScreen: false,
  showBothTvCustomBackgroundFile: '' as string | null,
  /** The second screen stands vertically. */
  mosaicVerticalTv: false,
  /** The vertical screen is turned to the right. */
  mosaicVerticalRight: false,
  /** Media files shown in the second screen's carousel, newest added by the sharing screen. */
  exScreenCarouselFiles: [] as ExScreenCarouselFile[],
  /** Photos of the running session, shown on the second screen. */
  exScreenPhotosTaken: [] as string[],
  /** A video-type session is running (the second screen follows it). */
  exScreenVideoSessionInProgress: false,
  /** A photo-type session is running (the second screen follows it). */
  exScreenPhotoSessionInProgress: false,
  /** `KalvionSessionType` value of the running session (empty outside a session). */
  exScreenSessionType: '' as KalvionSessionType | '',
  /** Path of the second screen's custom countdown animation (empty: built-in). */
  exScreenCountdownAnimation: '',
  /** Path of the first custom pre-session animation. */
  exScreenPreSessionAnimation1: '',
  /** Path of the second custom pre-session animation. */
  exScreenPreSessionAnimation2: '',
  exScreenProcessingFinishedAnimation: '',
  exScreenProcessingAnimation: '',
  exScreenRecordingAnimation: '',
  /** Path of the custom thank-you animation. */
  exScreenThanksAnimation: '',
  exScreenPrintingAnimation: '',
  /** Path of the first custom post-session animation. */
  exScreenPostSession1: '',
  /** Path of the second custom post-session animation. */
  exScreenPostSession2: '',
  /** Path of the third custom post-session animation. */
  exScreenPostSession3: '',

  // Mirror booth and experience booth
  /** The device runs as a mirror booth (with the mirror box); the mirror-booth branding fields apply instead of the app branding fields. */
  mirrorBoothEnabled: false,
  mirrorboothBrandingEventLogo: null as string | null,
  /** Background picture or video of the main screen. */
  mirrorboothAppBackgroundImage: null as string | null,
  /** Chosen theme pack (empty or not set: none). */
  mirrorboothAppThemesLanding: null as string | null,
  mirrorboothThemeColorHeaderText: light_theme.mirror_booth_header_text,
  /** Header background. */
  mirrorboothThemeColorTopBackground: light_theme.mirror_booth_header_bg,
  mirrorboothThemeColorHeaderButtonBgSettings: light_theme.main_header_nav_button_bg_settings,
  mirrorboothThemeColorHeaderButtonBgGallery: light_theme.main_header_nav_button_bg_gallery,
  mirrorboothThemeColorHeaderIconSettings: light_theme.main_header_nav_icon_settings,
  mirrorboothThemeColorHeaderIconGallery: light_theme.main_header_nav_icon_gallery,
  mirrorboothButtonDesignSettings: null as string | null,
  mirrorboothButtonDesignGallery: null as string | null,
  mirrorboothDesignPhotoAi: null as string | null,
  mirrorboothButtonDesignPhoto: null as string | null,
  mirrorboothButtonDesignVideo: null as string | null,
  /** Picture of the slow-motion button. */
  mirrorboothButtonDesignSlomo: null as string | null,
  mirrorboothButtonDesignGif: null as string | null,
  mirrorboothButtonDesignBoomerang: null as string | null,
  /** Arrangement of the session buttons ("circular_path" or "row"). */
  mirrorboothButtonPositioningPosition: 'circular_path',
  /** Voice-overs accompany the session animations. */
  mirrorboothVoiceOverAnimations: null as boolean | null,
  mirrorboothVoiceOverLanguage: null as string | null,
  /** Custom are-you-ready animation. */
  areYouReadyScreenMirrorboothFile: null as string | null,
  /** Custom countdown animation. */
  countdownMirrorboothFile: null as string | null,
  /** Custom compliment animation. */
  complimentScreenMirrorboothFile: null as string | null,
  /** Custom photo-transition animation. */
  photoTransitionScreenMirrorboothFile: null as string | null,
  /** Custom recording animation. */
  recordScreenMirrorboothFile: null as string | null,
  /** Custom processing animation. */
  processingMediaScreenMirrorboothFile: null as string | null,
  /** Custom edit-screen animation. */
  editScreenMirrorboothFile: null as string | null,
  /** Custom great-job animation. */
  greatJobScreenMirrorboothFile: null as string | null,
  /** Custom thank-you animation. */
  thankScreenMirrorboothFile: null as string | null,
  /** Attract-screen picture or video. */
  attractScreenMirrorboothFile: null as string | null,
  mirrorboothEnableAttractScreen: false,
  /** Custom printing animation. */
  printingMirrorboothFile: null as string | null,
  /** The main screen shows the game-centre button (works with the mirror box). */
  mirrorBoothGameCentreEnabled: false,
  /** The mirror box was activated for the current session. */
  mirrorBoothBoxActivatedForSession: false,
  /** Only the basic animations are played (countdown, in-between photos, processing, thank-you). */
  mirrorboothIosAnimationOnly: false,
  mirrorboothSharingBackgroundScreen: null as string | null,
  mirrorboothButtonDesignCancel: null as string | null,
  mirrorboothButtonDesignNext: null as string | null,
  mirrorboothShareButtonQr: null as string | null,
  mirrorboothShareButtonSms: null as string | null,
  mirrorboothShareButtonWhatsapp: null as string | null,
  mirrorboothShareButtonEmail: null as string | null,
  mirrorboothShareButtonGeneral: null as string | null,
  mirrorboothShareButtonPrint: null as string | null,
  /** Picture of the device-sharing button. */
  mirrorboothShareButtonAirdrop: null as string | null,
  mirrorboothCancelButtonBg: null as string | null,
  mirrorboothCancelButtonIcon: null as string | null,
  mirrorboothNextButtonBg: null as string | null,
  mirrorboothNextButtonIcon: null as string | null,
  mirrorboothShareButtonBg: null as string | null,
  mirrorboothShareButtonIcon: null as string | null,
  mirrorboothShareTextColor: null as string | null,
  /** The device runs as an experience booth. */
  experienceBoothEnabled: false,
  /** The experience booth shows experiences only, no games. */
  experienceBoothExperiencesOnly: false,
  /** The experience chosen for the current session (its key, template, overlays and options); not set outside such a session. */
  experienceSessionData: null as ExperienceSessionData | null,
  /** An outline shows where to stand during single-person experiences. */
  experienceSessionShowOutline: false,
  /** Experiences and games offered by the experience booth. */
  experienceBoothItems: [] as ExperienceItem[][],
  /** Experience-booth items that are shown, each an object whose `value` is the item's key; empty shows all items. */
  experienceBoothItemsVisible: [] as { value: string; label?: string }[],

  // Printing
  /** Printing through the print box is chosen (false whenever "printing_selector_none" is set). */
  printingSelectorQuenvar: false,
  /** Every session's result is printed automatically. */
  printingSelectorQuenvarAutoPrint: false,
  /** Name of the chosen printer; not set when none. */
  printerSelected: null as string | null,
  /** The box is connected (set by `ManageQuenvar`). */
  quenvarBoxConnected: false,
  /** How its address is found, "auto" (`quenvarAutoIp`) or "manual" (`quenvarManualIp`). */
  printingSelectorQuenvarConnectionHandling: 'auto',
  /** The paper size is read from the print file's name (`getPaperSizeFromName`); when false `printingSelectorQuenvarPaperSizes` is used. */
  printingSelectorQuenvarAutomaticPaperSelection: true,
  /** Chosen paper size, a `PaperSize` value. */
  printingSelectorQuenvarPaperSizes: '6x4',
  /** Paper sizes the chosen printer offers (set by `ManageQuenvar`). */
  printingAvailablePaperSizes: [] as string[],
  /** The guest may print extra copies. */
  printerOptionAvailable: false,
  printingSelectorQuenvarMarginLeft: 0,
  printingSelectorQuenvarMarginTop: 0,
  printingSelectorQuenvarMarginBottom: 0,
  printingSelectorQuenvarMarginRight: 0,
  printingSelectorQuenvarPaddingLeftright: 13,
  /** Address entered by the operator. */
  quenvarManualIp: QUENVAR_IP_WIRED,
  /** Address used in automatic mode. */
  quenvarAutoIp: QUENVAR_IP_WIRELESS,
  /** Printing through a directly connected printer is chosen (false whenever "printing_selector_none" is set). */
  printingSelectorPrint: false,
  /** Connection of the direct printer, a `PrinterConnectionType` value. */
  printingSelectorPrintConnectionType: PrinterConnectionType.NONE as PrinterConnectionType,
  /** Direct printer: every session's result is printed automatically (wireless-module connection). */
  printingSelectorPrintAutoPrint: false,
  /** Address of the printer's wireless module. */
  printingWCMHost: PRINT_WCM_IP_WIRELESS,

  // Sharing station
  /** The offline sharing station is switched on: the local web server serves the event's media and the main screen shows the station's two QR codes. */
  activateDrovana: false,
  /** The station's web page shows only the most recent files. */
  activatePhotoLimit: true,
  /** Number of recent files the station's web page shows when the limit is on. */
  showNumberOfRecentFiles: 4,
  /** Seconds the station's QR-code screen is shown on the main screen. */
  screensaverTimeout: 30,
  /** Contact name offered as a digital business card on the station's web page. */
  contactName: '',
  /** Contact telephone number of that card. */
  phone: '',
  /** Web link of that card. */
  weblink: '',
  /** Organisation of that card. */
  organization: '',
  /** Name of the Wi-Fi network that guests join to reach the station. */
  wifiName: '',
  /** Password of that network, entered by the operator. */
  wifiPassword: '',
  /** Security type of that network, written into the T field of the Wi-Fi QR text. */
  wepWpaWpa2: 'WPA',
  /** Wi-Fi QR text of that network built by `getWifiUrl` (Part 1.111: "WIFI:S:", the name, ";T:", the type, ";P:", the password, ";;"); empty when a part is missing. */
  drovanaWifiURL: '',
  /** The device joined another device's sharing station as a station client. */
  drovanaStationMode: false,
  /** Address of this device's station web server: the device's IP address followed by ":8080"; empty when the station is off. */
  drovanaDeviceIP: '',
  /** Wi-Fi QR text of the station network this device joined in station mode. */
  drovanaStationNetworkInfo: '',
  /** Address of the station web server this device uses in station mode. */
  drovanaStationURL: '',
  /** Application name shown on the station's web page. */
  customAppName: null as string | null | undefined,

  // Sharing methods and texts
  sharingMethodEmail: false,
  /** The sharing screen offers sending to other devices through the system share sheet. */
  sharingMethodAirdrop: false,
  /** The sharing screen offers a QR code of the file's link. */
  sharingMethodQr: false,
  /** The sharing screen offers sharing the link to other applications. */
  sharingMethodGeneral: true,
  sharingMethodWhatsapp: false,
  sharingMethodSms: false,
  /** Recipients collected by early sharing for the session being processed; cleared when they are handed to the sharing screen. */
  earlySharingOptions: [] as SharingEntry[],
  webGallerySharingMethodEmail: false,
  webGallerySharingMethodWhatsapp: false,
  webGallerySharingMethodDownload: false,
  sharingMethodEmailBody: '',
  /** Text of sharing SMS messages; the link is appended after it. */
  sharingMethodSmsText: '',
  /** Sender name of SMS messages where the destination country allows a name. */
  sharingMethodSmsSenderName: 'Kalvion',
  /** Subject of sharing e-mails; an empty value set live becomes the default again. */
  sharingMethodsEmailSubject: 'Vediz Izuru',
  /** Sender number of SMS messages, from the event's sharing data; the queue sends no SMS without it. */
  smsSender: null as string | null,
  /** Sender number of WhatsApp messages, from the event's sharing data; the queue sends no WhatsApp message without it. */
  whatsappSender: null as string | null,
  /** Id of the WhatsApp message template from the event's sharing data; when not set the queue picks the built-in template id of the event's language. */
  whatsappContentSID: null as string | null,
  /** Sender name of e-mail messages. */
  webgalleryBrandingName: 'Kalvion',
  webgalleryBrandingLogo: null as string | null,
  /** Links sent by the queue are made by the short-link service, from the event's sharing data. */
  useDynamiclinksService: null as boolean | null,
  /** Face recognition is allowed on all photos of the event's web gallery. */
  acceptPhotoRecognition: false,
  /** The web gallery's face search is switched on; the sharing screen then offers face search. */
  webgalleryFendraEnabled: false,
  /** E-mail body for boomerang results (older backend only; empty: the general body). */
  emailBodyBoomerangGif: '' as string | undefined,
  /** E-mail body for photo and AI photo results. */
  emailBodyPhoto: '' as string | undefined,
  /** E-mail body for animated-GIF results. */
  emailBodyPhotoBurst: '' as string | undefined,
  /** E-mail body for video results. */
  emailBodyVideo: '' as string | undefined,
  /** SMS text for boomerang results. */
  smsBoomerangGifTextMessage: 'Thanks for using VedizIzuru!\nClick to view your boomerang gif (after processing): ' as
    | string
    | undefined,
  /** SMS text for animated-GIF results. */
  smsPhotoBurstTextMessage: 'Thanks for using VedizIzuru!\nClick to view the result (after processing): ' as
    | string
    | undefined,
  /** SMS text for photo and AI photo results. */
  smsPhotoTextMessage: 'Thanks for using VedizIzuru!\nClick to view your photos: ' as string | undefined,
  /** SMS text for video results. */
  smsVideoTextMessage: 'Thanks for using VedizIzuru!\nClick to view your video (after processing): ' as
    | string
    | undefined,
  /** Description used when a gallery picture is shared to social networks. */
  webgallerySharingSocialShareDescription: 'Thanks for using VedizIzuru!\nClick to view your photos: ',
  /** Copy of the face-recognition consent under the web-gallery name. */
  webgallerySharingPhotoRecognition: false,
  /** Copy of the face-search switch under the web-gallery name. */
  webgallerySharingFendra: false,

  // Spinner (Bluetooth 360-degree platform)
  /** The generic Bluetooth trigger box drives the spinner. */
  btMethodDefault: true,
  /** The spinner of the first supported controller type ("achha") is used. */
  btMethodAchha: false,
  /** The spinner of the second supported controller type ("chacktok") is used. */
  btMethodChacktok: false,
  /** Generic trigger: "default" (on starts, off stops) or the pulse mode (a short on and off starts or stops). */
  btDefaultTriggerMode: 'default',
  /** Generic trigger: "generic" box or another trigger box. */
  btDefaultTriggerBox: 'generic',
  /** The spinner also turns during photo sessions. */
  btDefaultSpinnerInPhotoSessions: false,
  /** The spinner also turns during photo sessions. */
  btAchhaSpinnerInPhotoSessions: false,
  /** Direction, "reverse" or forward. */
  btAchhaDirection: 'reverse',
  /** Speed ("high", "medium" and so on). */
  btAchhaSpeed: 'high',
  /** The spinner also turns during photo sessions. */
  btChacktokSpinnerInPhotoSessions: false,
  /** Direction, "reverse" or forward. */
  btChacktokDirection: 'reverse',
  btChacktokSpeed: 'high',

  // Cloud drives
  /** Media are uploaded to Google Drive. */
  connectGoogleDrive: false,
  /** Media are uploaded to Dropbox. */
  connectDropbox: false,
  /** Dropbox access token obtained by the operator's sign-in. */
  dropboxToken: null as string | null,
  /** Dropbox refresh token of that sign-in. */
  dropboxRefreshToken: null as string | null,
  /** The Google account is signed in for uploads. */
  driveIsConnected: false,

  // App branding
  /** Event logo (path of the downloaded file; in station mode the station's logo). */
  appBrandingEventLogo: null as string | null,
  /** Background picture or video of the main screen (path of the downloaded file; in station mode the station's background). */
  appBrandingAppBackgroundImage: null as string | null,
  /** Theme pack of the main screen (empty: none; "none", "null" and empty settings count as none). */
  appBrandingAppThemesLanding: '',
  /** Theme pack of the thank-you screen. */
  appBrandingAppThemesThankYou: '',
  /** Theme pack of the countdown. */
  appBrandingAppThemesCountdown: '',
  /** Theme pack of the sharing screen; it follows the landing theme. */
  appBrandingAppThemesSharing: '',
  appBrandingThemeColorHeaderText: light_theme.main_header_nav_text,
  /** Header background. */
  appBrandingThemeColorTopBackground: light_theme.main_header_nav_bg,
  appBrandingThemeColorHeaderButtonBgSettings: light_theme.main_header_nav_button_bg_settings,
  appBrandingThemeColorHeaderButtonBgGallery: light_theme.main_header_nav_button_bg_gallery,
  appBrandingThemeColorHeaderButtonBgLiveview: light_theme.main_header_nav_button_bg_liveview,
  appBrandingThemeColorHeaderIconSettings: light_theme.main_header_nav_icon_settings,
  appBrandingThemeColorHeaderIconGallery: light_theme.main_header_nav_icon_gallery,
  appBrandingThemeColorHeaderIconLiveviewActive: light_theme.main_header_nav_icon_liveview_active,
  /** Live-view icon colour when off. */
  appBrandingThemeColorHeaderIconLiveviewInactive: light_theme.main_header_nav_icon_liveview_inactive,
  /** Background of the session button bar. */
  appBrandingThemeColorButtonBackground: light_theme.bottom_menu_bg,
  /** Colour swatches offered by the colour picker. */
  appColorSwatches: colorSwatches,
  buttonDesignSettings: null as string | null,
  buttonDesignGallery: null as string | null,
  buttonDesignLiveviewOn: null as string | null,
  buttonDesignLiveviewOff: null as string | null,
  buttonDesignPhotoAi: null as string | null,
  buttonDesignPhoto: null as string | null,
  buttonDesignVideo: null as string | null,
  /** Picture of the slow-motion session button. */
  buttonDesignSlomo: null as string | null,
  buttonDesignGif: null as string | null,
  buttonDesignBoomerang: null as string | null,
  /** The session buttons are shown without their labels. */
  buttonDesignHideLabels: false,
  appBrandingButtonColorButton: light_theme.ui_icons_phone_footer_bg,
  /** Label and icon colour of the session buttons. */
  appBrandingButtonColorText: light_theme.bottom_menu_icon,
  /** Arrangement of the session buttons: "row" or "circular_path". */
  appBrandingButtonPositioningPosition: 'row',
  /** Custom countdown animation. */
  countdownFile: null as string | null,
  recordScreen: null as string | null,
  thankYouScreen: null as string | null,
  /** Custom picture shown between photos. */
  inBetweenScreen: null as string | null,
  appBrandingEnableAttractScreen: false,
  /** Attract-screen picture or video. */
  appBrandingAttractScreenImage: null as string | null,
  /** Background of the local gallery. */
  galleryBackgroundScreen: null as string | null,
  sharingBackgroundScreen: null as string | null,
  /** Picture of the cancel button of the sharing overlays. */
  buttonDesignCancel: null as string | null,
  /** Picture of the next button of the sharing overlays. */
  buttonDesignNext: null as string | null,
  /** Picture of the QR share button (not set: built-in icon). */
  appBrandingShareButtonQr: null as string | null,
  appBrandingShareButtonSms: null as string | null,
  appBrandingShareButtonWhatsapp: null as string | null,
  appBrandingShareButtonEmail: null as string | null,
  appBrandingShareButtonGeneral: null as string | null,
  appBrandingShareButtonPrint: null as string | null,
  /** Picture of the device-sharing button. */
  appBrandingShareButtonAirdrop: null as string | null,
  appBrandingCancelButtonBg: null as string | null,
  appBrandingCancelButtonIcon: null as string | null,
  appBrandingNextButtonBg: null as string | null,
  appBrandingNextButtonIcon: null as string | null,
  appBrandingShareButtonBg: null as string | null,
  appBrandingShareButtonIcon: null as string | null,
  appBrandingShareTextColor: null as string | null,
  tabTextHeaderDisplayGallery: false,
  /** The header text is shown on the single-item tab. */
  tabTextHeaderDisplaySingle: false,
  tabTextHeaderDisplaySlideshow: false,
  tabTextSubHeaderDisplayGallery: false,
  /** The sub-header text is shown on the single-item tab. */
  tabTextSubHeaderDisplaySingle: false,
  tabTextSubHeaderDisplaySlideshow: false,
  /** Brand colour of the older backend's events, used for texts and highlights when set. */
  brandColor: null as string | null | undefined,

  // Templates and overlays
  /** Templates and overlays of AI photo sessions (photo form, below). */
  photoAITemplateDesign: photoTemplates(),
  /** Templates and overlays of photo sessions (photo form). */
  photoTemplateDesign: photoTemplates(),
  /** Templates and overlays of the animated-GIF still (photo form). */
  photoBurstPhotoTemplateDesign: photoTemplates(),
  /** Templates and overlays of the animated-GIF video (video form). */
  photoBurstVideoTemplateDesign: videoTemplates(),
  /** Templates and overlays of slow-motion sessions (video form). */
  slomoTemplateDesign: videoTemplates(),
  /** Templates and overlays of video sessions (video form). */
  videoTemplateDesign: videoTemplates(),
  /** Templates and overlays of boomerang sessions (video form). */
  boomerangTemplateDesign: videoTemplates(),
  /** Template id chosen for the animated-GIF still. */
  selectedPhotoBurstPhotoTemplateID: 'PhotoTemplate_1',
  /** Template id chosen for boomerang sessions. */
  selectedBoomerangTemplateID: 'BoomerangTemplate_1',
  /** Template id chosen for the animated-GIF video. */
  selectedPhotoBurstVideoTemplateID: 'BurstVideoTemplate_1',
  /** Template id chosen for photo sessions ("CustomTemplate" selects the event's own template). */
  selectedPhotoTemplateID: 'PhotoTemplate_1',
  /** Template id chosen for AI photo sessions ("CustomTemplate" as above). */
  selectedPhotoAITemplateID: 'PhotoTemplate_10',
  /** Template id chosen for slow-motion sessions. */
  selectedSlomoTemplateID: 'VideoTemplate_1',
  /** Template id chosen for video sessions. */
  selectedVideoTemplateID: 'VideoTemplate_1',
}

export type Preferences = typeof defaultPreferences
