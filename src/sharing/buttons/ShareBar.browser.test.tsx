import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { themesFolder } from '../../branding/themes/paths.ts'
import { copyAsset } from '../../platform/files.ts'
import { openSharing } from '../../test/sharing.tsx'

const button = (name: string) => page.getByRole('button', { name, exact: true })

test('a button shows the theme’s picture in English, and without that looks as it does without a theme', async () => {
  for (const name of ['email', 'qr_en'])
    await copyAsset('lotties/CountdownAnimation.json', `${themesFolder}/Birthday/Sharing/${name}.json`)
  await openSharing({
    timeoutSharing: 60,
    appBrandingAppThemesSharing: 'birthday',
    sharingMethodQr: true,
    language: 'pt-BR',
  })
  await expect.element(button('General')).toHaveTextContent('General')
  await expect.poll(() => button('QR').element().querySelector('svg g g')).toBeTruthy()
  expect(button('QR').element().textContent).toBe('')
  expect(button('Email').element().textContent).toBe('')
})
