/*
 * Checks that a component using `useTranslation` is drawn again when the language changes.
 */
import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { changeLanguage, useTranslation } from './i18n.ts'

function TryButton() {
  const { t, i18n } = useTranslation()
  return <button type="button">{`${i18n.language}: ${t('LANDINGSPAGE_TRIAL_BTN')}`}</button>
}

test('a screen on display speaks the new language at once', async () => {
  changeLanguage('en')
  const screen = await render(<TryButton />)
  await expect.element(screen.getByText('en: Try It Now')).toBeVisible()
  // Nothing draws the button again from here. The region stays in the code, while the text comes
  // from the "es" table.
  changeLanguage('es-ES')
  await expect.element(screen.getByText('es-ES: Pruébalo ahora')).toBeVisible()
})
