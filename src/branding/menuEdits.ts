// What taps on the pages that lead to all others do.
import { t } from '../i18n/i18n.ts'
import { choiceWheel, type Edit, type Edits, file, findChoices, further, menu } from '../settings/page/editors.ts'
import type { PageKey } from '../settings/registry.ts'

const logo = file(() => ({ subtitle: t('SETTINGS_APP_BRANDING_COMPANY_LOGO_SUBTITLE') }))

/** The home's two kinds of buttons have a page of designs each. */
const designs =
  (ofSessions: PageKey, ofHeader: PageKey): Edit =>
  () => {
    // Runs on each tap, so the titles are in the language of that moment.
    const section = t('SETTINGS_APP_BRANDING_BUTTON_DESIGNS')
    const [session, header] = [t('APP_BRANDING_SESSION_BUTTONS'), t('APP_BRANDING_HEADER_BUTTONS')]
    // Each title serves twice, as the label of the choice and as the heading of the page it opens.
    return menu(t('SETTINGS_APP_BRANDING_BUTTON_BACKGROUND_CHANGE'), [
      { title: session, icon: 'photo', leadsTo: { page: ofSessions, title: session, section } },
      { title: header, icon: 'settings', leadsTo: { page: ofHeader, title: header, section } },
    ])
  }

export const appEdits: Edits = {
  app_branding_event_logo: logo,
  // Files, but with pages that show how they look.
  app_branding_app_background: further,
  // The row's key ends in '_image' and the page's does not. `further` opens the page named like
  // the row, so the page is spelled out here.
  app_branding_attract_screen_image: ({ title }) => ({ page: 'app_branding_attract_screen', title }),
  app_branding_button_designs: designs('app_branding_button_designs', 'app_branding_header_button_designs'),
}

/**
 * Here 'attract_screen_mirrorbooth_file' is the key of both the row and the page, so `further` is
 * enough.
 */
export const mirrorEdits: Edits = {
  mirrorbooth_branding_event_logo: logo,
  mirrorbooth_app_background: further,
  attract_screen_mirrorbooth_file: further,
  mirrorbooth_button_designs: designs('mirrorbooth_button_designs', 'mirrorbooth_header_button_designs'),
  mirrorbooth_voice_over_language: choiceWheel({
    // The options depend on the row, so an event can bring its own voices.
    sheet: (row) => ({
      title: t('SETTINGS_MIRROR_BOOTH_VOICE_OVER'),
      buttonText: t('BTN_DONE'),
      options: findChoices(row),
    }),
  }),
}

export const templateEdits: Edits = {
  manage_template({ childs = [] }) {
    // If a key occurs twice among the children, the later node counts.
    const find = (key: string) => childs.findLast((node) => node.key === key)
    // The heading is taken as a whole. A node without a description leaves the subtitle out
    // instead of borrowing the usual one.
    const heading = find('manage_template_title') ?? {
      title: t('SETTINGS_MANAGE_TEMPLATE'),
      description: t('SETTINGS_MANAGE_TEMPLATE_SHEET_TITLE'),
    }
    // Falls back only when the node or its title is missing; an empty title is kept as it is.
    const text = find('manage_template_text')?.title ?? t('SETTINGS_MANAGE_TEMPLATE_SHEET_TEXT')
    return {
      sheet: { infoWindow: true, title: heading.title, subtitle: heading.description, value: text },
      // The sheet only informs, so closing it changes no setting.
      save: () => [],
    }
  },
}
