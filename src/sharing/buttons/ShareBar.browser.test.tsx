import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { themesFolder } from '../../branding/themes/paths.ts'
import { copyAsset } from '../../platform/files.ts'
import { openSharing } from '../../test/sharing.tsx'

const button = (name: string) => page.getByRole('button', { name, exact: true })

test('a button whose picture is missing looks as it does without a theme', async () => {
  await copyAsset('lotties/CountdownAnimation.json', `${themesFolder}/Birthday/Sharing/email.json`)
  await openSharing({ timeoutSharing: 60, appBrandingAppThemesSharing: 'birthday' })
  await expect.element(button('General')).toHaveTextContent('General')
  expect(button('Email').element().textContent).toBe('')
})
