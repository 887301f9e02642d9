import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { breathe, pass } from '../../core/clock.ts'
import { tapAt } from '../../test/finger.ts'
import { dropHastyTaps } from '../touch/hastyTaps.ts'
import { RemovalPage } from './RemovalPage.tsx'

const items = [{ key: 'one' }, { key: 'two' }]
const open = (onRemove: () => Promise<unknown>) =>
  render(
    <RemovalPage
      title="Pictures"
      removalTitle="Choose"
      groups={[{ key: 'all', items }]}
      columns={2}
      drawItem={({ key }) => <b>{key}</b>}
      onRemove={onRemove}
      success="SETTINGS_DEFAULT_SCENES_SAVED"
    />,
  )

test('a double tap removes what was chosen, and doesn’t begin another choice', async () => {
  dropHastyTaps()
  const onRemove = vi.fn().mockResolvedValue(true)
  await open(onRemove)
  await page.getByRole('button', { name: 'Select Files' }).click()
  await page.getByRole('button', { name: 'two' }).click()
  const place = page.getByRole('button', { name: 'Remove' }).element().getBoundingClientRect()
  tapAt(place)
  const begin = page.getByRole('button', { name: 'Select Files' })
  await expect.poll(() => begin.query(), { interval: 5 }).toBeTruthy()
  await pass(200)
  tapAt(place, 200)
  await breathe()
  expect(begin.query()).toBeTruthy()
  expect(onRemove.mock.calls).toEqual([[[items[1]]]])
})

test('nobody has to wait for a removal that takes long, or can begin another one', async () => {
  await open(() => new Promise(() => {}))
  const begin = page.getByRole('button', { name: 'Select Files' })
  await begin.click()
  await page.getByRole('button', { name: 'two' }).click()
  await page.getByRole('button', { name: 'Remove' }).click()
  await expect.element(page.getByRole('button', { name: 'one' })).toBeDisabled()
  await page.getByRole('button', { name: 'Close' }).click()
  await expect.element(page.getByRole('heading', { name: 'Pictures' })).toBeVisible()
  await expect.element(begin).toBeDisabled()
})
