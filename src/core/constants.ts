// Names that are fixed in the product, and the addresses of its services, which an installation can set. What needs a
// credential is not here: the host calls those services, see platform/internet/services.ts.
import { config } from '../platform/config.ts'

export const {
  /** An event's `env` holds one of these addresses. */
  NEW_API_KALVION_PROD,
  NEW_API_KALVION_DEV,
  NEW_API_KALVION_BACKUP,
  OLD_API_KALVION,
  API_CUSTOM_OVERLAY_PROD,
  API_CUSTOM_OVERLAY_DEV,
  API_SHORTN_PROD,
  API_SHORTN_DEV,
  PUBLIC_GALLERY_URL_PROD,
  PUBLIC_GALLERY_URL_DEV,
  OLD_GALLERY_URL,
  PE_GALLERY_URL,
  SOLVANE_BOX_INFO_URL,
  SOLVANE_GAMES_URL,
  ONLINE_DEMO_PB_KEY,
  ONLINE_DEMO_360_KEY,
} = config

// The built-in demo events: a photo booth and a 360-degree platform
export const ONLINE_DEMO_PB_EVENT_ID = '218900'
export const ONLINE_DEMO_PB_ENV = 'prod'
export const ONLINE_DEMO_360_EVENT_ID = '218901'
export const ONLINE_DEMO_360_ENV = 'prod'

/** The folder of the event's own AI scenes. */
export const FOLDER_AI_BASIC = 'custom-ai-scenes'
/** The folder of the event's own AI styles. */
export const FOLDER_AI_PRO = 'custom-ai-pro'
