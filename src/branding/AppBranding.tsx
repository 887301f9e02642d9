import { RowsPage } from '../settings/page/RowsPage.tsx'
import type { PageProps } from '../settings/registry.ts'
import { appEdits } from './menuEdits.ts'

/** Without an event's settings tree the page has these rows. */
const withoutTree = [
  'app_branding_event_logo',
  'app_branding_app_background',
  'app_branding_app_themes',
  'app_branding_theme_color',
  'app_branding_button_designs',
  'app_branding_button_positioning',
  'app_branding_countdown_screen',
  'app_branding_record_screen',
  'app_branding_in_between',
  'app_branding_thank_screen',
  'app_branding_attract_screen',
  'app_branding_enable_attract_screen',
  'app_branding_attract_screen_image',
]

/** The event's own look, from the home to the last thanks: some of it set here, the rest on pages of its own. */
export const AppBranding = (props: PageProps) => <RowsPage {...props} edits={appEdits} withoutTree={withoutTree} />
