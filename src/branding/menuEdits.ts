// What taps on the pages that lead to all others do.
import { t } from '../i18n/i18n.ts'
import { type Edits, file, further, menu } from '../settings/page/editors.ts'

export const appEdits: Edits = {
  app_branding_event_logo: file(() => ({ subtitle: t('SETTINGS_APP_BRANDING_COMPANY_LOGO_SUBTITLE') })),
  // Files, but with pages that show how they look.
  app_branding_app_background: further,
  app_branding_attract_screen_image: ({ title }) => ({ page: 'app_branding_attract_screen', title }),
  app_branding_button_designs() {
    const section = t('SETTINGS_APP_BRANDING_BUTTON_DESIGNS')
    const [session, header] = [t('APP_BRANDING_SESSION_BUTTONS'), t('APP_BRANDING_HEADER_BUTTONS')]
    return menu(t('SETTINGS_APP_BRANDING_BUTTON_BACKGROUND_CHANGE'), [
      { title: session, icon: 'photo', leadsTo: { page: 'app_branding_button_designs', title: session, section } },
      {
        title: header,
        icon: 'settings',
        leadsTo: { page: 'app_branding_header_button_designs', title: header, section },
      },
    ])
  },
}

export const templateEdits: Edits = {
  manage_template({ childs = [] }) {
    const find = (key: string) => childs.findLast((node) => node.key === key)
    const heading = find('manage_template_title') ?? {
      title: t('SETTINGS_MANAGE_TEMPLATE'),
      description: t('SETTINGS_MANAGE_TEMPLATE_SHEET_TITLE'),
    }
    const text = find('manage_template_text')?.title ?? t('SETTINGS_MANAGE_TEMPLATE_SHEET_TEXT')
    return {
      sheet: { infoWindow: true, title: heading.title, subtitle: heading.description, value: text },
      save: () => [],
    }
  },
}
