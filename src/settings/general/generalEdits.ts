import { dataUploader } from '../../event/sync/dataUploader.ts'
import { languagePart, t } from '../../i18n/i18n.ts'
import { reset } from '../../shell/navigation.ts'
import { type Action, choiceWheel, type Edits, getChoices, type MenuEntry, menu, set, text } from '../page/editors.ts'

/** What taps on the page do. `askForPasscode` takes a new one, which then protects the menu. */
export const generalEdits = (askForPasscode: Action): Edits => ({
  event_name: text({
    sheet: () => ({
      title: t('SETTINGS_NAME_OF_EVENT_DESCRIPTION'),
      buttonText: t('BTN_DONE'),
      // Blanks are no name.
      valueRegExRequirements: /\S/,
    }),
    save: (row, name) => set(row, name.trim()),
  }),
  language: choiceWheel({
    sheet: (_, { language }) => ({
      title: t('SETTINGS_CHOOSE_APP_LANGUAGE'),
      buttonText: t('BTN_DONE'),
      value: languagePart(language),
    }),
    save: (_, language) => () => speak(language),
  }),
  country: choiceWheel({
    sheet: (_, { country }) => ({ title: t('SETTINGS_CHOOSE_APP_COUNTRY'), buttonText: t('BTN_DONE'), value: country }),
  }),
  app_protection_mode(row, _, { qrRequired, passwordRequired }) {
    const passcode: MenuEntry = { title: t('SETTINGS_APP_PASSCODE'), icon: 'lock', leadsTo: askForPasscode }
    if (!qrRequired && !passwordRequired) {
      const modes = new Map<string, MenuEntry>([
        ['qr_code', { title: t('SETTINGS_APP_QR_CODE'), icon: 'qr', leadsTo: set(row, 'qr_code') }],
        ['passcode', passcode],
      ])
      const offered = getChoices(row).flatMap(({ value }) => modes.get(value) ?? [])
      return menu(t('SETTINGS_APP_PROTECTION_MODE_CHOOSE'), offered.length ? offered : [...modes.values()])
    }
    const end: MenuEntry = {
      title: t('SETTINGS_APP_PROTECTION_DISABLE'),
      icon: 'none',
      leadsTo: [...set(row, 'disabled'), { key: 'restrict_manage_gallery', val: false }],
    }
    const change = { ...passcode, title: t('SETTINGS_APP_PROTECTION_EDIT_PASSWORD') }
    return menu(t('SETTINGS_APP_PROTECTION_MODE_MANAGE'), qrRequired ? [end] : [change, end])
  },
})

/** The event's own texts come in the new language too, which takes a moment: until then the main screen is shown. */
function speak(language: string) {
  dataUploader([{ key: 'language', val: language }])
  reset('Main', { hideAlerts: true })
}
