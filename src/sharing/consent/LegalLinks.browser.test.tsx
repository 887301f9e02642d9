import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { updatePreferences } from '../../core/preferences.ts'
import { changeLanguage, t } from '../../i18n/i18n.ts'
import { config } from '../../platform/config.ts'
import { open } from '../../platform/internet/links.ts'
import { LegalLinks } from './LegalLinks.tsx'

vi.mock('../../platform/internet/links.ts', { spy: true })

test('a booth that was restarted shows the pages of its event’s language', async () => {
  vi.mocked(open).mockResolvedValue(true)
  updatePreferences({ language: 'es-ES' })
  changeLanguage('es')
  await render(<LegalLinks />)
  await page.getByRole('button', { name: t('PRIVACY_POLICY') }).click()
  expect(open).toHaveBeenCalledWith(config.PRIVACY_URL_ES)
})
