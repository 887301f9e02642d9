/** The keys under which the store keeps its values. */
export const MMKV_PREFERENCES = 'preferences'
export const MMKV_QUEUE = 'queue'
export const MMKV_STATS = 'statistics'
export const MMKV_PREF_LANGUAGE = 'preferred_language'
export const MMKV_GOPRO_PERIPHERALS = 'gopro_peripherals'
export const MMKV_REVIEW = 'review'
export const MMKV_LOW_RAM = 'low_ram'
export const MMKV_AI_TEMPLATES = 'ai_templates'
export const MMKV_AI_FILTERS = 'ai_filters'
export const MMKV_DEVICE_PUSH_TOKEN = 'device_push_token'
/** What the service for push messages knows of this device. */
export const PUSH_DEVICE = 'push_device'
export const MMKV_TIME_LAST_CHECKED_EVENT_STATUS = 'event_status_timestamp_checked'
export const MMKV_UPLOAD_CREDS = 'upload_creds'
export const MMKV_VIDEOEFFECTS_LAST_TAB = 've_last_tab'
export const MMKV_PROMOTIONAL_BANNER = 'promotional_banner'
export const MMKV_PENDING_MIRTELO = 'pending_mirtelo'
export const MMKV_MIRTELO_USED = 'mirtelo_used'
/** Which order each finished show reel belongs to, by the name of its file. */
export const REEL_ORDERS = 'reel_orders'
export const MMKV_ONBOARDING_SEEN = 'onboarding'
export const MMKV_UPDATES_READ = 'updates_read'
export const MMKV_APP_INSTALLED_BUILD = 'app-build-version'
/** Results whose guests haven't decided yet. */
export const FINISHED_RESULTS = 'finished_results'
/** Changes of the event's settings that its backend has yet to learn. */
export const OWN_WRITES = 'own_writes'
/** Which of the event's files lies at each path on this device. */
export const FILE_IDS = 'file_ids'
/** Templates that were removed here, and that the event's backend has yet to delete. */
export const REMOVED_TEMPLATES = 'removed_templates'
/** The event whose backend lacks photos that this booth has put onto the wall of the mosaic. */
export const WALL_BEHIND = 'wall_behind'
/** The event whose own texts are in another language than the booth speaks: its backend was away when that was chosen. */
export const TEXTS_BEHIND = 'texts_behind'
/** How many films have kept their sound when all were to get another one, until the operator has read it. */
export const OLD_SOUNDS = 'old_sounds'
/** Errors that no operator has read yet. */
export const OPERATOR_ERRORS = 'operator_errors'
/** How far the last uploads to cloud drives came that didn't bring all files there, by the keys of their rows. */
export const DRIVE_UPLOADS = 'drive_uploads'
/** A key, though it looks like a volume. */
export const EXP_BOOTH_VOLUME = '0.5'
/** Since when the idle lock keeps the booth closed. */
export const LOCKED_SINCE = 'locked_since'
/** The cameras that this booth has met, in that order. */
export const CAMERA_NAMES = 'camera_names'
/** What the maker changed from afar. */
export const REMOTE_CONFIG = 'remote_config'
/** The GoPro and the controller that the operator has connected, until they disconnect it. */
export const CONNECTED_GOPRO = 'connected_gopro'
export const CONNECTED_CONTROLLER = 'connected_controller'
/** What the Wi-Fi modules of printers are known by, under their addresses. */
export const PRINTER_MODULES = 'printer_modules'
/** How the displays lay when the booth last started anew to come back to its own. */
export const RESTARTED_FOR = 'restarted_for'
/** The token that lets the booth into its operator's Google Drive. */
export const GOOGLE_ACCOUNT = 'google_account'
