/*
 * Walks the colour tables by the labels an operator reads and checks where each colour ends up.
 * `tap` turns a trail of labels into a `Place` by going back and forth between `getChoices` and
 * `enter`, and the tests hand that place on to `getTarget`, `store`, `leave` and `getColor`. What
 * is stored is read from the recorded calls of the uploader. The reset lists are compared key by
 * key, and the last test changes the shared preferences while a draft is open.
 */
import { expect, test, vi } from 'vitest'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { t } from '../../i18n/i18n.ts'
import { type Choice, type ColorTable, colorTables } from './colorTables.ts'
import { enter, getChoices, getColor, getTarget, leave, type Place, resetOf, store } from './editing.ts'

// With `spy: true` the real uploader still runs and its calls are recorded. Vitest hoists this
// above the imports, so `editing.ts` gets the recorded version too.
vi.mock('../../event/sync/dataUploader.ts', { spy: true })

const {
  app_branding_theme_color: theme,
  app_branding_buttons_text_fonts: buttons,
  mirrorbooth_theme_color: mirror,
} = colorTables

/**
 * Follows labels joined by ' > ' from the top of a table and returns the place they lead to. A
 * label that is not on offer throws with the list of those that are, so a renamed label fails here
 * and not in a later assertion.
 */
function tap(table: ColorTable, labels: string) {
  let place: Place = { path: [] }
  let choices = getChoices(place, table)
  for (const label of labels.split(' > ')) {
    const choice: Choice | undefined = choices.find((choice) => t(choice.label) === label)
    if (!choice) throw new Error(`No "${label}" among ${choices.map((choice) => t(choice.label))}`)
    // A choice with `asks` only opens more options and never becomes part of the path. 'Header >
    // Button Background > Settings' therefore ends with the two levels Header and Settings.
    if (!('asks' in choice)) place = enter(place, choice)
    // The options of a question come from the choice itself, because the place has not moved.
    // After a real step they come from the new place, which offers nothing once a colour is
    // reached, so one label too many throws.
    choices = 'asks' in choice ? choice.options : getChoices(place, table)
  }
  return place
}

test.each<[ColorTable, taps: string, key: string]>([
  [theme, 'Header > Text Color', 'app_branding_theme_color_header_text'],
  [theme, 'Header > Menu Background', 'app_branding_theme_color_top_background'],
  [theme, 'Header > Button Background > Settings', 'app_branding_theme_color_header_button_bg_settings'],
  [theme, 'Header > Button Background > Liveview', 'app_branding_theme_color_header_button_bg_liveview'],
  [theme, 'Header > Button Background > Gallery', 'app_branding_theme_color_header_button_bg_gallery'],
  [theme, 'Header > Icon Color > Settings', 'app_branding_theme_color_header_icon_settings'],
  [theme, 'Header > Icon Color > Liveview > Liveview On', 'app_branding_theme_color_header_icon_liveview_active'],
  [theme, 'Header > Icon Color > Liveview > Liveview Off', 'app_branding_theme_color_header_icon_liveview_inactive'],
  [theme, 'Header > Icon Color > Gallery', 'app_branding_theme_color_header_icon_gallery'],
  [theme, 'Button Block', 'app_branding_theme_color_button_background'],
  [buttons, 'Button', 'app_branding_button_color_button'],
  [buttons, 'Text', 'app_branding_button_color_text'],
  [mirror, 'Header > Text Color', 'mirrorbooth_theme_color_header_text'],
  [mirror, 'Header > Menu Background', 'mirrorbooth_theme_color_top_background'],
  [mirror, 'Header > Button Background > Settings', 'mirrorbooth_theme_color_header_button_bg_settings'],
  [mirror, 'Header > Button Background > Gallery', 'mirrorbooth_theme_color_header_button_bg_gallery'],
  [mirror, 'Header > Icon Color > Settings', 'mirrorbooth_theme_color_header_icon_settings'],
  [mirror, 'Header > Icon Color > Gallery', 'mirrorbooth_theme_color_header_icon_gallery'],
])('what is stored after %#: %s', (table, taps, key) => {
  const place = tap(table, taps)
  const target = getTarget(place)
  // Only a last level with a `key` is a target. A trail that stops at a menu ends here, and the
  // check also narrows the type for `store`.
  if (!target) throw new Error('Nothing to edit')
  store(target, '#ABC')
  // `lastCall` is the list of arguments, hence the double brackets: one argument, which is a list
  // with one change.
  expect(vi.mocked(dataUploader).mock.lastCall).toEqual([[{ key, val: '#ABC' }]])
  // Leaving drops just the last level. From Header and Settings it goes back to Header, while
  // 'Button Block' sits at the top and leaves an empty path.
  expect(leave(place).path.map(({ label }) => t(label))).toEqual(taps.startsWith('Header') ? ['Header'] : [])
})

// The keys that each page resets. The theme also takes back the two button colours, which have a
// table of their own as well.
test.each<[string, ColorTable, keys: string[]]>([
  [
    'the theme',
    theme,
    [
      'app_branding_theme_color_top_background',
      'app_branding_theme_color_header_text',
      'app_branding_theme_color_button_background',
      'app_branding_theme_color_header_button_bg_settings',
      'app_branding_theme_color_header_button_bg_gallery',
      'app_branding_theme_color_header_button_bg_liveview',
      'app_branding_theme_color_header_icon_settings',
      'app_branding_theme_color_header_icon_gallery',
      'app_branding_theme_color_header_icon_liveview_active',
      'app_branding_theme_color_header_icon_liveview_inactive',
      'app_branding_button_color_button',
      'app_branding_button_color_text',
    ],
  ],
  ['buttons', buttons, ['app_branding_button_color_button', 'app_branding_button_color_text']],
  [
    'the mirror',
    mirror,
    [
      'mirrorbooth_theme_color_top_background',
      'mirrorbooth_theme_color_header_text',
      'mirrorbooth_theme_color_header_button_bg_settings',
      'mirrorbooth_theme_color_header_button_bg_gallery',
      'mirrorbooth_theme_color_header_icon_settings',
      'mirrorbooth_theme_color_header_icon_gallery',
    ],
  ],
])('a reset of %s gives back all its colours', (_, table, keys) => {
  // The comparison keeps order, so moving a key within a table's `reset` has to be repeated in the
  // lists above.
  expect(resetOf(table)).toEqual(keys.map((key) => ({ key, val: '' })))
})

test('a colour from another device takes the place of the draft', () => {
  const place = tap(buttons, 'Button')
  const target = getTarget(place)
  if (!target) throw new Error('Nothing to edit')
  // The draft remembers the stored colour it would replace. Reading that colour here instead of
  // writing it out keeps the test independent of what was stored before.
  const edited = { ...place, draft: { color: '#ABC', stored: readPreferences().appBrandingButtonColorButton } }
  expect(getColor(edited, target, readPreferences())).toBe('#ABC')
  // Stands in for a change from elsewhere. The stored colour now differs from `draft.stored`, so
  // `getColor` drops '#ABC' although the place still carries it.
  updatePreferences({ appBrandingButtonColorButton: '#00FF00' })
  expect(getColor(edited, target, readPreferences())).toBe('#00FF00')
})
