import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { exists, externalFiles, makeFolder, remove } from '../../platform/files.ts'
import { showBanner } from '../../shell/banner.ts'
import { mediaPath, name, openSharing } from '../../test/sharing.tsx'

const button = (name: string) => page.getByRole('button', { name, exact: true })
const stick = `${externalFiles}/drives/KINGSTON`

test('guests get the link to their photo as a code', async () => {
  await openSharing({ timeoutSharing: 60, sharingMethodsEmailSubject: 'Emma & Noah' })
  showBanner('SHARING_SENT_SUCESS', 'success')
  await button('General').click()
  await expect.element(page.getByRole('img', { name: new RegExp(name) })).toBeVisible()
  await expect.element(page.getByText('Emma & Noah')).toBeVisible()
  await expect.element(page.getByText('Succesfully shared!')).not.toBeVisible()
  await expect.element(page.getByText('Scan this QR to download')).toBeVisible()
  await button('Close').click()
  await expect.element(button('General')).toBeVisible()
  await expect.element(button('Close')).not.toBeInTheDocument()
})

test('guests take their photo with them on a stick, and may still want another', async () => {
  await openSharing({ timeoutSharing: 60, sharingMethodAirdrop: true })
  await button('Send to...').click()
  await expect.element(page.getByText('No USB stick found.')).toBeVisible()
  await makeFolder(stick)
  await button('Copy to KINGSTON').click()
  await expect.element(page.getByText('You can take your stick out now.')).toBeVisible()
  expect(await exists(`${stick}/${name}`)).toBe(true)
  await button('OK').click()
  await expect.element(button('Close')).toBeVisible()

  // Someone has deleted the photo meanwhile.
  await remove(mediaPath)
  await button('Send to...').click()
  await button('Copy to KINGSTON').click()
  await expect.element(page.getByText('Your file could not be copied.')).toBeVisible()
  await expect.element(button('Copy to KINGSTON')).toBeVisible()
})
