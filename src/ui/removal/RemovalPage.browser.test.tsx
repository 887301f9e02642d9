import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { breathe, pass } from '../../core/clock.ts'
import { tapAt } from '../../test/finger.ts'
import { dropHastyTaps } from '../touch/hastyTaps.ts'
import { RemovalPage } from './RemovalPage.tsx'
import '../base.css'

test('a double tap removes what was chosen, and doesn’t begin another choice', async () => {
  dropHastyTaps()
  const onRemove = vi.fn().mockResolvedValue(true)
  const items = [{ key: 'one' }, { key: 'two' }]
  await render(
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
  await page.getByRole('button', { name: 'Select Files' }).click()
  await page.getByRole('button', { name: 'two' }).click()
  const place = page.getByRole('button', { name: 'Remove' }).element().getBoundingClientRect()
  tapAt(place)
  const begin = page.getByRole('button', { name: 'Select Files' })
  await expect.poll(() => begin.query(), { interval: 5 }).toBeTruthy()
  await pass(200)
  tapAt(place)
  await breathe()
  expect(begin.query()).toBeTruthy()
  expect(onRemove.mock.calls).toEqual([[[items[1]]]])
})
