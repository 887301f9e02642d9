// Everything the booth remembers about its event and its device: each field with its default, which also gives its type.
// Fields of a backend setting are named after its key: "timeout_sharing" is `timeoutSharing`. The record is stored as JSON,
// in which null means that nothing is set.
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
  OwnFiles,
  QrToStartData,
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
  /** The event's settings tree as the backend delivered it. The settings pages read their rows from it. */
  eventData: null as EventDataNode[] | null,
  /** Goes with every call to the backend. Events of the older backend have none. */
  eventToken: null as string | null,
  /** The address of the backend that the event came from. */
  env: '',
  /** Without one, no event is loaded. */
  eventID: null as number | string | null,
  /** As the backend reports it, such as "active". */
  eventStatus: '',
  /** From the event's activation code; the backend asks for it when the event is loaded again or closed. */
  eventAccessKey: null as string | null,
  eventIsUpdating: false,
  /** The owner's token in the public web gallery; part of each file's address there. */
  userToken: null as string | null,
  eventName: '',
  /** As the setting gives it: "en", or with a region, such as "pt-BR". */
  language: Languages.EN as string,
  /** A live change of the language: the event is loaded again in the new one. */
  languageUpdateNeeded: false,
  /** Two capital letters. Consent rules and the dial code of phone numbers depend on it. */
  country: '',
  /** The settings open only after scanning the event's QR code. */
  qrRequired: false,
  /** The settings open only with the passcode. Never set together with `qrRequired`. */
  passwordRequired: false,
  /** Five digits. Compared as a number. */
  passcode: null as number | string | null,
  /** Seconds until the next try; 0 while tries are allowed. */
  passwordAttemptBlockedTime: 0,
  /** Wrong tries since the last right one. */
  passwordAttemps: 0,
  /** Managing the local gallery needs the QR code or passcode too. */
  restrictManageGallery: false,
  /** The account of the event's owner. */
  qzUserID: null as number | string | null,
  /** The storage region of the event's files: "US" or "EU". */
  galleryBucketName: null as string | null,
  /** The storage bucket of the event's files. */
  galleryBucketID: null as string | null,
  isDemoEvent: false,
  isTestingEvent: false,
  /** The number of the next session, with which its file names begin. It outlives events. */
  sessionID: 1,
  /** The folder of an offline event's files. */
  folderName: '' as string | undefined,
  /** The device takes no photos; it only shows the event's gallery. */
  onlineSyncMode: false,
  galleryAmazonPrefix: null as string | null | undefined,
  galleryAmazonRegion: null as string | null,
  /** The gallery token of an event of the older backend. */
  gallerySharingToken: null as string | null | undefined,

  // Interface and menus
  /** The main screen's header buttons hide behind one. */
  collapseMenu: true,
  /** "light" or "dark". */
  appTheme: 'light',
  /** Of the session buttons: "100" for large, "50" for small. */
  iconSizes: '100',
  showDescription: true,
  showAppAnimations: true,
  showGallery: true,
  /** The main screen has a switch for the live view. */
  showLiveview: true,
  showSettings: true,
  showHeader: true,
  showHelp: true,
  showFavoriteSettings: true,
  galleryGridSize: Size.M as Size,
  galleryLogoSize: Size.D as Size,
  gallerySortOrder: Sort.RECENT as Sort,
  showPhoto: true,
  showPhotoAi: false,
  /** Guests can type the texts of a template's captions. */
  showPersonalizeCaptions: false,
  /** Sections of the side menu. While the list is empty, all are open. */
  menuOpenedStates: [] as MenuOpenedState[],
  favoriteMenuItems: [] as FavoriteMenuItem[],

  // Session flow and time-outs
  /** Seconds. */
  countdownVideo: 0,
  /** Seconds, before the first photo. */
  countdownPhotos: 0,
  /** At each second of the countdown. */
  beepSounds: false,
  /** The device's light flashes during the countdown. */
  flashCountdown: false,
  /** The camera picture is the background of the main screen. */
  liveviewBg: false,
  screenFlash: true,
  earlySharing: false,
  mirrorOverlayPreview: false,
  audioInDevice: false,
  /** That background shows an overlay: the one at the index below, of the session type below. */
  showOverlaysLiveviewBg: false,
  useOverlayFromFunction: null as KalvionSessionType | null,
  useOverlayFromFunctionIndex: 0,
  retakePhotoVideo: false,
  idleLockScreen: false,
  idleLockScreenPin: null as string | null,
  /** From when on the lock screen is shown, such as "23:30". */
  idleLockScreenStartTime: null as string | null,
  showOverlaysOnSession: true,
  /** Seconds, as all time-outs here. */
  timeoutSharing: 4,
  /** After a session that a QR code started; 0 for `timeoutSharing`. */
  timeoutSharingQr: 0,
  /** 0 for no thank-you screen. */
  timeoutThanks: 12,
  /** Without a touch on the main screen, until the attract screen comes. */
  timeoutAttract: 30,
  timeoutRetake: 5,
  timeoutEarlySharing: 30,

  // Triggers
  /** Turning the device, on its spinner, starts the session. */
  motionTrigger: false,
  /** After one full turn. */
  motionTriggerAutostop: false,
  /** Degrees. */
  motionTriggerOffset: 20,
  /** Guests start a session by showing a QR code of their own. */
  useQrToStart: false,
  /** What that code said, during its session. */
  qrToStartData: null as QrToStartData | null,
  /** Picture or video; empty for the built-in one. */
  addTriggerBackground: '' as string | null,

  // Camera and capture devices
  camera: CameraType.FRONT as CameraType,
  cameraFps: SlomoRates._30,
  cameraExposure: 0,
  cameraRecordingResolution: { height: 1080, width: 1920 },
  /** "off", or a mode of the camera. */
  cameraStabilizationMode: 'off',
  frontCameraLensType: CameraLens.WIDE as CameraLens,
  backCameraLensType: CameraLens.WIDE as CameraLens,
  goproSlomoRate: SlomoRates._120,
  /** The camera has the older control interface. */
  goproLegacy: false,
  /** Recordings lose their end during processing. */
  goproTrimEnd: false,
  /** From the camera, once it is downloaded. */
  goProDeleteLastMedia: true,
  goProTutorialShown: false,
  /** The address on its USB link; null for the wireless one. */
  goProHost: null as string | null,
  goProStabilization: HypersmoothID.Off,
  /** Its name; empty for none. */
  dslrConnectedCamera: '',
  /** For videos. */
  dslrUseDeviceFrontCamera: false,
  /** Degrees. */
  dslrPhotoRotation: 0,
  /** Degrees. */
  dslrVideoRotation: 0,
  slomoFPSRate: SlomoRates._30,
  /** Of the high-speed camera; 0 for automatic. */
  cameraISO: 0,
  /** Of the high-speed camera; null for automatic. */
  cameraShutterSpeed: null as number | null,
  exportFps: SlomoRates._30,
  /** Whether the device camera passed its test; null before it. */
  cameraCompatible: null as boolean | null,

  // Consent
  /** Shown before a session. */
  gdprDescriptionText: t('SHARE_SESSION_GDPR_CONSENT'),
  /** Stands beside the check boxes. */
  gdprDisclaimerText: t('SHARE_GDPR_CONSENT'),
  /** The check box starts ticked. */
  gdprDefaultOn: false,
  /** No file goes to the web. */
  gdprDisableUploads: false,
  /** Every way of sharing asks for consent. Always on where the law demands it. */
  disclaimerAllFunctions: false,
  /** Each session begins with it, if `disclaimerAllFunctions` is on. */
  inSessionConsent: false,

  // Photo, GIF and AI effects
  totalGifPhotos: 4,
  /** Seconds of countdown before each further photo. */
  gifInbetweenTime: 1,
  /** JSON: the ids of the AI styles on offer. */
  customizeFiltersBuiltInSelected: null as string | null,
  customizeFiltersClothes: null as DownloadedFileSetting | null,
  customizeFiltersBackground: null as DownloadedFileSetting | null,
  customizeFiltersBackgroundMask: null as DownloadedFileSetting | null,
  /** JSON: a list of {background, mask}, by file name. */
  customizeFiltersBackgroundRelation: null as string | null,
  customizeFiltersCustomFilterFiles: null as DownloadedFileSetting | null,
  customizeFiltersCustomCompositionFiles: null as DownloadedFileSetting | null,
  /** The AI effect starts by itself after the photo. */
  peAiAutoStart: false,
  photoAICustomFilters: [] as AIScene[],
  peUsePhotoEffectsInGif: false,
  peAiBasicEnabled: true,
  /** Scenes of the AI service. */
  photoAISelectedScenes: null as AIScene[] | null,
  /** The event's own. */
  photoAICustomScenes: [] as AIScene[],
  /** What the guest picked for this session. */
  photoAISelectedID: null as number | string | null,
  /** The operator's own backgrounds. One that was just uploaded is a path. */
  bgBackgroundFilesUser: null as DownloadedFileSetting | string | null,
  /** An effect that is off is null, never false. The pairs are an amount, from 0 to 1, and 1. */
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
  /** The three tabs of the settings page: the open one is true. */
  photoMosaicTabLayout: true,
  photoMosaicTabMarking: false,
  photoMosaicTabExport: false,
  /** Photo sessions add to the mosaic. */
  mosaicLayoutEnablePhoto: false,
  /** What the mosaic shows from afar. */
  mosaicLayoutArtworkFile: null as string | null,
  /** The artwork fills the wall; otherwise the positioning below places it, in percent of the wall. */
  mosaicLayoutFitImage: true,
  /** Of the artwork over the tiles, in percent. */
  mosaicLayoutOpacity: 50,
  mosaicLayoutBgRemoval: true,
  mosaicLayoutColumns: 20,
  mosaicLayoutRows: 8,
  /** The template of the tiles. */
  mosaicLayoutOverlay: null as string | null,
  mosaicLayoutPositioningWidth: 100,
  mosaicLayoutPositioningHeight: 100,
  mosaicLayoutPositioningX: 0,
  mosaicLayoutPositioningY: 0,
  /** Empty for none. */
  mosaicMarkingWallBorderColor: '',
  /** Empty for none. */
  mosaicMarkingWallBackgroundColor: '',
  /** Of the labels that tell where a photo belongs. */
  mosaicMarkingWallTextColor: '',
  /** A factor. */
  mosaicMarkingWallTextSize: 5,
  /** Of the same label on each printed photo. */
  mosaicMarkingPhotoTextColor: '',
  mosaicMarkingPhotoTextStrokeColor: '',
  /** A factor. */
  mosaicMarkingPhotoTextSize: 4,
  mosaicMarkingPhotoTextAlignment: '',
  /** JSON: the places that are taken. */
  mosaicExportData: null as string | null,
  /** Also while the wall shows nothing but the mosaic. */
  mosaicShowPositions: false,

  // Video and video effects
  applyCompression: true,
  videoCompression: VideoQuality.HQ as VideoQuality,
  /** Videos aim at the size below instead. */
  videoCustomSize: false,
  /** Megabytes. */
  videoTargetMaxSize: 10,
  showSlomo: true,
  showVideo: true,
  showBurstGif: true,
  showBoomerang: true,
  /** Seconds. */
  slomoRecordingTime: 3.5,
  videoStabilisation: Stabilisation.OFF,
  /** The clip is followed by itself in reverse. */
  slomoBoomerang: false,
  /** Several clips in one session. */
  multiVideo: false,
  /** The next clip starts by itself. */
  multiVideoAutoSkip: false,
  /** JSON; empty for none. */
  videoExtraClips: '',
  /** Seconds of recording. */
  boomerangBounceDuration: 1.5,
  /** A factor. */
  boomerangSpeed: 2,
  /** Times forth and back. */
  boomerangRepeats: 4,
  /** The effects, clips and sounds of each session type's video, made from the event's settings. */
  selectedBurstFilters: [] as VideoEffectEntry[],
  selectedBoomerangFilters: [] as VideoEffectEntry[],
  selectedSlomoFilters: [] as VideoEffectEntry[],
  selectedVideoFilters: [] as VideoEffectEntry[],
  /** Seconds for each photo. */
  gifFrameDuration: 0.5,
  /** Whether effects are switched on. Processing reads the lists above, not these. */
  vfVideo: false,
  vfBoomerang: false,
  vfSlomo: true,
  vfGifAnimated: false,
  /** Overlays and clips that the effects use. */
  videoEffectsFiles: [] as string[],
  boomerangEffectsFiles: [] as string[],
  slomoEffectsFiles: [] as string[],
  gifAnimatedEffectsFiles: [] as string[],
  /** Seconds. */
  videoMaximumDuration: 90,
  /** Clips before and after the recording. */
  videoPre: null as string | null,
  videoPost: null as string | null,
  slomoPre: null as string | null,
  slomoPost: null as string | null,
  boomerangPre: null as string | null,
  boomerangPost: null as string | null,
  /** One file is the sound, several are a jukebox. */
  videoAudio: null as DownloadedFileSetting | null,
  slomoAudio: null as DownloadedFileSetting | null,
  boomerangAudio: null as DownloadedFileSetting | null,
  gifAnimatedAudio: null as DownloadedFileSetting | null,
  /** A random song, not the guest's choice. */
  videoJukeboxRandom: true,
  boomerangJukeboxRandom: true,
  slomoJukeboxRandom: true,
  gifAnimatedJukeboxRandom: true,

  // External screen
  /** One of the functions below is in use, other than the mosaic alone. */
  externalScreen: false,
  tvFunctionsNoTv: true,
  /** A standing picture. */
  tvFunctionsStandby: false,
  tvFunctionsShowSession: false,
  tvFunctionsSlideshow: false,
  /** The running session, and a slideshow between sessions. */
  tvFunctionsShowBoth: false,
  tvFunctionsMosaic: false,
  /** The screen stands upright, turned to the right or else to the left. */
  standbyTvVertical: false,
  standbyTvOrientationVerticalRight: false,
  /** Empty for the built-in one, as for all files here. */
  standbyTvCustomBackgroundFile: '' as string | null,
  showSessionTvVertical: false,
  showSessionTvOrientationVerticalRight: false,
  /** The result is shown for a shorter time. */
  showSessionTvShortReplay: false,
  showSessionTvSkipReplay: false,
  /** The camera picture during the countdown. */
  showSessionTvLiveview: false,
  showSessionTvPhotoCarousel: false,
  /** While a session runs. */
  showSessionTvHidePhotoCarousel: false,
  showSessionTvToggleCompanyLogo: false,
  showSessionTvAnimations: false,
  showSessionTvThankYouScreen: false,
  showSessionTvCustomBackgroundFile: '' as string | null,
  showSlideshowTvVerticalTv: false,
  showSlideshowVerticalOrientationRight: false,
  /** Seconds for each picture. */
  showSlideshowTvSlideshowTime: 5,
  /** Shown between pictures. */
  showSlideshowAdvertisementFile: '' as string | null,
  /** How many pictures come between two advertisements. */
  showSlideshowAdvertisementAfterSlides: 1,
  showSlideshowTvPhotoCarousel: false,
  showSlideshowTvHidePhotoCarousel: false,
  showSlideshowTvCustomBackgroundFile: '' as string | null,
  /** Seconds for each picture. */
  showBothTvSlideshowTime: 5,
  showBothTvAdvertisementFile: '' as string | null,
  showBothTvAdvertisementAfterSlides: 1,
  showBothTvVerticalTv: false,
  showBothVerticalOrientationRight: false,
  showBothTvShortReplay: false,
  showBothTvSkipReplay: false,
  showBothTvLiveview: false,
  showBothTvPhotoCarousel: false,
  showBothTvHidePhotoCarousel: false,
  showBothTvToggleCompanyLogo: false,
  showBothTvAnimations: false,
  showBothTvThankYouScreen: false,
  showBothTvCustomBackgroundFile: '' as string | null,
  mosaicVerticalTv: false,
  mosaicVerticalRight: false,
  /** Newest first. */
  exScreenCarouselFiles: [] as ExScreenCarouselFile[],
  /** In the running session. */
  exScreenPhotosTaken: [] as string[],
  exScreenVideoSessionInProgress: false,
  exScreenPhotoSessionInProgress: false,
  /** Of the running session; empty without one. */
  exScreenSessionType: '' as KalvionSessionType | '',
  /** Paths of the operator's own animations; empty for the built-in ones. */
  exScreenCountdownAnimation: '',
  exScreenPreSessionAnimation1: '',
  exScreenPreSessionAnimation2: '',
  exScreenProcessingFinishedAnimation: '',
  exScreenProcessingAnimation: '',
  exScreenRecordingAnimation: '',
  exScreenThanksAnimation: '',
  exScreenPrintingAnimation: '',
  exScreenPostSession1: '',
  exScreenPostSession2: '',
  exScreenPostSession3: '',

  // Mirror booth and experience booth
  /** The booth has a mirror box. The mirror fields below then replace the app branding. */
  mirrorBoothEnabled: false,
  mirrorboothBrandingEventLogo: null as string | null,
  mirrorboothAppBackgroundImage: null as string | null,
  /** The theme pack; empty or null for none. */
  mirrorboothAppThemesLanding: null as string | null,
  mirrorboothThemeColorHeaderText: light_theme.mirror_booth_header_text,
  mirrorboothThemeColorTopBackground: light_theme.mirror_booth_header_bg,
  mirrorboothThemeColorHeaderButtonBgSettings: light_theme.main_header_nav_button_bg_settings,
  mirrorboothThemeColorHeaderButtonBgGallery: light_theme.main_header_nav_button_bg_gallery,
  mirrorboothThemeColorHeaderIconSettings: light_theme.main_header_nav_icon_settings,
  mirrorboothThemeColorHeaderIconGallery: light_theme.main_header_nav_icon_gallery,
  /** Pictures in place of the built-in buttons. */
  mirrorboothButtonDesignSettings: null as string | null,
  mirrorboothButtonDesignGallery: null as string | null,
  mirrorboothDesignPhotoAi: null as string | null,
  mirrorboothButtonDesignPhoto: null as string | null,
  mirrorboothButtonDesignVideo: null as string | null,
  mirrorboothButtonDesignSlomo: null as string | null,
  mirrorboothButtonDesignGif: null as string | null,
  mirrorboothButtonDesignBoomerang: null as string | null,
  /** "circular_path" or "row". */
  mirrorboothButtonPositioningPosition: 'circular_path',
  mirrorboothVoiceOverAnimations: null as boolean | null,
  mirrorboothVoiceOverLanguage: null as string | null,
  /** The operator's own animations. */
  areYouReadyScreenMirrorboothFile: null as OwnFiles,
  countdownMirrorboothFile: null as OwnFiles,
  complimentScreenMirrorboothFile: null as OwnFiles,
  photoTransitionScreenMirrorboothFile: null as OwnFiles,
  recordScreenMirrorboothFile: null as OwnFiles,
  processingMediaScreenMirrorboothFile: null as OwnFiles,
  editScreenMirrorboothFile: null as string | null,
  greatJobScreenMirrorboothFile: null as OwnFiles,
  thankScreenMirrorboothFile: null as OwnFiles,
  /** Picture or video. */
  attractScreenMirrorboothFile: null as OwnFiles,
  mirrorboothEnableAttractScreen: false,
  printingMirrorboothFile: null as OwnFiles,
  /** The main screen leads to the games of the mirror box. */
  mirrorBoothGameCentreEnabled: false,
  mirrorBoothBoxActivatedForSession: false,
  /** Only the basic animations: countdown, between photos, processing and thank-you. */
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
  mirrorboothShareButtonAirdrop: null as string | null,
  mirrorboothCancelButtonBg: null as string | null,
  mirrorboothCancelButtonIcon: null as string | null,
  mirrorboothNextButtonBg: null as string | null,
  mirrorboothNextButtonIcon: null as string | null,
  mirrorboothShareButtonBg: null as string | null,
  mirrorboothShareButtonIcon: null as string | null,
  mirrorboothShareTextColor: null as string | null,
  experienceBoothEnabled: false,
  /** No games. */
  experienceBoothExperiencesOnly: false,
  /** The experience that the running session belongs to. */
  experienceSessionData: null as ExperienceSessionData | null,
  /** An outline shows where one person should stand. */
  experienceSessionShowOutline: false,
  /** Rows of tiles. An empty list is filled anew. */
  experienceBoothItems: [] as ExperienceItem[][],
  /** By key; while empty, all are shown. */
  experienceBoothItemsVisible: [] as { value: string; label?: string }[],

  // Printing
  /** The print box is in use. */
  printingSelectorQuenvar: false,
  /** Every result is printed without asking. */
  printingSelectorQuenvarAutoPrint: false,
  /** The printers of the box, by name; older records hold one as a plain text. */
  printerSelected: null as readonly string[] | string | null,
  quenvarBoxConnected: false as boolean | null,
  /** "auto" uses `quenvarAutoIp`, "manual" `quenvarManualIp`. */
  printingSelectorQuenvarConnectionHandling: 'auto',
  /** The file's name tells the paper; otherwise the field below does. */
  printingSelectorQuenvarAutomaticPaperSelection: true,
  printingSelectorQuenvarPaperSizes: '6x4',
  /** What the chosen printer offers. */
  printingAvailablePaperSizes: [] as readonly string[] | null,
  /** Guests may print further copies. */
  printerOptionAvailable: false,
  printingSelectorQuenvarMarginLeft: 0,
  printingSelectorQuenvarMarginTop: 0,
  printingSelectorQuenvarMarginBottom: 0,
  printingSelectorQuenvarMarginRight: 0,
  printingSelectorQuenvarPaddingLeftright: 13,
  quenvarManualIp: QUENVAR_IP_WIRED,
  quenvarAutoIp: QUENVAR_IP_WIRELESS,
  /** A printer without the box is in use. */
  printingSelectorPrint: false,
  printingSelectorPrintConnectionType: PrinterConnectionType.NONE as PrinterConnectionType,
  printingSelectorPrintAutoPrint: false,
  /** The address of the printer's wireless module. */
  printingWCMHost: PRINT_WCM_IP_WIRELESS,

  // Sharing station
  /** Guests' phones find the pictures on this device, without internet. */
  activateDrovana: false,
  /** The station's page shows only the latest files. */
  activatePhotoLimit: true,
  showNumberOfRecentFiles: 4,
  /** Seconds that the station's QR codes stay on the main screen. */
  screensaverTimeout: 30,
  /** The digital business card on the station's page has this field and the next three. */
  contactName: '',
  phone: '',
  weblink: '',
  organization: '',
  /** The network that guests join. */
  wifiName: '',
  wifiPassword: '',
  /** The security type, as Wi-Fi codes name it. */
  wepWpaWpa2: 'WPA',
  /** The text of the QR code that joins phones to the network; empty when a part is missing. */
  drovanaWifiURL: '',
  /** This device shows another device's station. */
  drovanaStationMode: false,
  /** Address and port of this device's station; empty while it is off. */
  drovanaDeviceIP: '',
  /** The text of the QR code of the other station's network. */
  drovanaStationNetworkInfo: '',
  /** The other station's address. */
  drovanaStationURL: '',
  /** Only events of the older backend have one. */
  customAppName: null as string | null | undefined,

  // Sharing methods and texts
  sharingMethodEmail: false,
  /** To other devices nearby. */
  sharingMethodAirdrop: false,
  sharingMethodQr: false,
  /** The link, to other applications. */
  sharingMethodGeneral: true,
  sharingMethodWhatsapp: false,
  sharingMethodSms: false,
  /** Recipients that guests entered while their result was being made. */
  webGallerySharingMethodEmail: false,
  webGallerySharingMethodWhatsapp: false,
  webGallerySharingMethodDownload: false,
  sharingMethodEmailBody: '',
  /** The link follows it. */
  sharingMethodSmsText: '',
  /** Used in countries that allow a name as sender. */
  sharingMethodSmsSenderName: 'Kalvion',
  sharingMethodsEmailSubject: 'Vediz Izuru',
  /** Without a number, no message is sent. The same holds for WhatsApp. */
  smsSender: null as string | null,
  whatsappSender: null as string | null,
  /** The template of the messages; null for the built-in one of the language. */
  whatsappContentSID: null as string | null,
  /** Also the sender of e-mails. */
  webgalleryBrandingName: 'Kalvion',
  webgalleryBrandingLogo: null as string | null,
  /** Links in messages are short ones. */
  useDynamiclinksService: null as boolean | null,
  acceptPhotoRecognition: false,
  /** Guests can search the web gallery by their face. */
  webgalleryFendraEnabled: false,
  /** Events of the older backend have a text for each kind of result. Empty or absent means the general text. */
  emailBodyBoomerangGif: '' as string | undefined,
  emailBodyPhoto: '' as string | undefined,
  emailBodyPhotoBurst: '' as string | undefined,
  emailBodyVideo: '' as string | undefined,
  smsBoomerangGifTextMessage: 'Thanks for using VedizIzuru!\nClick to view your boomerang gif (after processing): ' as
    | string
    | undefined,
  smsPhotoBurstTextMessage: 'Thanks for using VedizIzuru!\nClick to view the result (after processing): ' as
    | string
    | undefined,
  smsPhotoTextMessage: 'Thanks for using VedizIzuru!\nClick to view your photos: ' as string | undefined,
  smsVideoTextMessage: 'Thanks for using VedizIzuru!\nClick to view your video (after processing): ' as
    | string
    | undefined,
  webgallerySharingSocialShareDescription: 'Thanks for using VedizIzuru!\nClick to view your photos: ',
  webgallerySharingPhotoRecognition: false,
  webgallerySharingFendra: false,

  // Spinner (Bluetooth 360-degree platform)
  /** A trigger box turns the spinner; otherwise one of the two kinds below does. */
  btMethodDefault: true,
  btMethodAchha: false,
  btMethodChacktok: false,
  /** "default": a short pulse starts it, and another one stops it. "on_off": on starts it and off stops it. */
  btDefaultTriggerMode: 'default',
  btDefaultTriggerBox: 'generic',
  btDefaultSpinnerInPhotoSessions: false,
  btAchhaSpinnerInPhotoSessions: false,
  /** "reverse" or forward. */
  btAchhaDirection: 'reverse',
  /** Such as "high" or "medium". */
  btAchhaSpeed: 'high',
  btChacktokSpinnerInPhotoSessions: false,
  btChacktokDirection: 'reverse',
  btChacktokSpeed: 'high',

  // Cloud drives
  connectGoogleDrive: false,
  connectDropbox: false,
  dropboxToken: null as string | null,
  dropboxRefreshToken: null as string | null,
  /** The operator has signed in to Google. */
  driveIsConnected: false,

  // App branding
  appBrandingEventLogo: null as string | null,
  appBrandingAppBackgroundImage: null as string | null,
  /** Theme packs; empty for none. */
  appBrandingAppThemesLanding: '',
  appBrandingAppThemesThankYou: '',
  appBrandingAppThemesCountdown: '',
  /** Follows the landing theme. */
  appBrandingAppThemesSharing: '',
  appBrandingThemeColorHeaderText: light_theme.main_header_nav_text,
  appBrandingThemeColorTopBackground: light_theme.main_header_nav_bg,
  appBrandingThemeColorHeaderButtonBgSettings: light_theme.main_header_nav_button_bg_settings,
  appBrandingThemeColorHeaderButtonBgGallery: light_theme.main_header_nav_button_bg_gallery,
  appBrandingThemeColorHeaderButtonBgLiveview: light_theme.main_header_nav_button_bg_liveview,
  appBrandingThemeColorHeaderIconSettings: light_theme.main_header_nav_icon_settings,
  appBrandingThemeColorHeaderIconGallery: light_theme.main_header_nav_icon_gallery,
  appBrandingThemeColorHeaderIconLiveviewActive: light_theme.main_header_nav_icon_liveview_active,
  appBrandingThemeColorHeaderIconLiveviewInactive: light_theme.main_header_nav_icon_liveview_inactive,
  appBrandingThemeColorButtonBackground: light_theme.bottom_menu_bg,
  /** What the colour picker offers. */
  appColorSwatches: colorSwatches,
  /** Pictures in place of the built-in buttons. */
  buttonDesignSettings: null as string | null,
  buttonDesignGallery: null as string | null,
  buttonDesignLiveviewOn: null as string | null,
  buttonDesignLiveviewOff: null as string | null,
  buttonDesignPhotoAi: null as string | null,
  buttonDesignPhoto: null as string | null,
  buttonDesignVideo: null as string | null,
  buttonDesignSlomo: null as string | null,
  buttonDesignGif: null as string | null,
  buttonDesignBoomerang: null as string | null,
  buttonDesignHideLabels: false,
  appBrandingButtonColorButton: light_theme.ui_icons_phone_footer_bg,
  appBrandingButtonColorText: light_theme.bottom_menu_icon,
  /** "row" or "circular_path". */
  appBrandingButtonPositioningPosition: 'row',
  countdownFile: null as string | null,
  recordScreen: null as string | null,
  thankYouScreen: null as string | null,
  inBetweenScreen: null as string | null,
  appBrandingEnableAttractScreen: false,
  /** Picture or video. */
  appBrandingAttractScreenImage: null as string | null,
  galleryBackgroundScreen: null as string | null,
  sharingBackgroundScreen: null as string | null,
  buttonDesignCancel: null as string | null,
  buttonDesignNext: null as string | null,
  /** Pictures in place of the built-in icons. */
  appBrandingShareButtonQr: null as string | null,
  appBrandingShareButtonSms: null as string | null,
  appBrandingShareButtonWhatsapp: null as string | null,
  appBrandingShareButtonEmail: null as string | null,
  appBrandingShareButtonGeneral: null as string | null,
  appBrandingShareButtonPrint: null as string | null,
  appBrandingShareButtonAirdrop: null as string | null,
  appBrandingCancelButtonBg: null as string | null,
  appBrandingCancelButtonIcon: null as string | null,
  appBrandingNextButtonBg: null as string | null,
  appBrandingNextButtonIcon: null as string | null,
  appBrandingShareButtonBg: null as string | null,
  appBrandingShareButtonIcon: null as string | null,
  appBrandingShareTextColor: null as string | null,
  tabTextHeaderDisplayGallery: false,
  tabTextHeaderDisplaySingle: false,
  tabTextHeaderDisplaySlideshow: false,
  tabTextSubHeaderDisplayGallery: false,
  tabTextSubHeaderDisplaySingle: false,
  tabTextSubHeaderDisplaySlideshow: false,
  /** Only events of the older backend have one. */
  brandColor: null as string | null | undefined,

  // Templates and overlays
  /** The event's templates for each session type. */
  photoAITemplateDesign: photoTemplates(),
  photoTemplateDesign: photoTemplates(),
  photoBurstPhotoTemplateDesign: photoTemplates(),
  photoBurstVideoTemplateDesign: videoTemplates(),
  slomoTemplateDesign: videoTemplates(),
  videoTemplateDesign: videoTemplates(),
  boomerangTemplateDesign: videoTemplates(),
  /** The built-in template of each session type; "CustomTemplate" means the event's own. */
  selectedPhotoBurstPhotoTemplateID: 'PhotoTemplate_1',
  selectedBoomerangTemplateID: 'BoomerangTemplate_1',
  selectedPhotoBurstVideoTemplateID: 'BurstVideoTemplate_1',
  selectedPhotoTemplateID: 'PhotoTemplate_1',
  selectedPhotoAITemplateID: 'PhotoTemplate_10',
  selectedSlomoTemplateID: 'VideoTemplate_1',
  selectedVideoTemplateID: 'VideoTemplate_1',
}

export type Preferences = typeof defaultPreferences
