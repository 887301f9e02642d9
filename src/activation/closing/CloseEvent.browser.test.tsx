import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { setSpeed } from '../../core/clock.ts'
import { SharingAction } from '../../core/enums.ts'
import { guestFolders, holdFolder } from '../../core/guest.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { type Queue, setQueue } from '../../queue/records.ts'
import { getRoute, pressBackKey, reset } from '../../shell/navigation.ts'

const button = (name: string) => page.getByRole('button', { name, exact: true })

const queue = (...errors: (number | null)[]): Queue =>
  errors.map((error, position) => ({
    path: `${position}.jpg`,
    insertTime: position,
    sharing: [{ action: SharingAction.aws, uploaded: false, finished: false, cloudOrigin: false, error }],
  }))

async function open(...[params]: [Parameters<typeof reset<'CloseEvent'>>[1]?]) {
  setSpeed(10)
  updatePreferences({ eventID: 7, eventName: 'Gala' })
  reset('CloseEvent', params)
  await render(<StackView screens={collectScreens()} />)
}

test('who would lose files reads how many, and can wait instead', async () => {
  setQueue(queue(500))
  // The last guests haven't waited for theirs.
  const release = holdFolder(`${guestFolders}/last`, () => {})
  await open()
  const left = 'Currently you have 2 pending and 1 failed media files in the queue.'
  await expect.element(page.getByRole('status')).toHaveTextContent(left)
  await button('Exit and close the event').click()
  const warning = page.getByRole('dialog', { name: 'Warning' })
  await expect.element(warning).toHaveTextContent(`${left} If there are any pending media files`)
  await button('Cancel and wait for files to be uploaded').click()

  // Everything is online by now. An event that no backend lets go stays.
  setQueue([])
  release()
  await expect.element(page.getByRole('status')).toHaveTextContent('Done!')
  await page.getByRole('switch', { name: 'Exit and close the event' }).click()
  await button('Exit the event').click()
  await expect.element(page.getByText('Make sure you have an active internet connection')).toBeVisible()
  await button('OK').click()
  expect(readPreferences().eventID).toBe(7)
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  await button('Close').click()
  await expect.poll(getRoute).toBe('Main')
})

test.each([{ blockBack: true }, { eventAlreadyClosed: true }])('%o: no way leads back', async (params) => {
  await open(params)
  await expect.element(button('Exit and close the event')).toBeVisible()
  await expect.element(button('Close')).not.toBeInTheDocument()
  pressBackKey()
  expect(getRoute()).toBe('CloseEvent')
})
