import { unusedFeatures } from '../host/start/chromium.ts'
import { pageFlags } from '../host/start/startChromium.ts'

/** Playwright disables them too. Chromium only reads the last of several such flags. */
const inItsWay = [
  'AvoidCorsURLLoaderRestartOnRedirect',
  'AvoidUnnecessaryBeforeUnloadCheckSync',
  'DestroyProfileOnBrowserClose',
  'HttpsFirstBalancedModeAutoEnable',
  'HttpsUpgrades',
  'MediaRouter',
  'OptimizationHints',
  'PaintHolding',
  'SuppressFullscreenFromUnfocusedView',
  'ThirdPartyStoragePartitioning',
]

/** What Chromium is started with in every test. */
export const testFlags = [...pageFlags, `--disable-features=${[...inItsWay, ...unusedFeatures]}`]
