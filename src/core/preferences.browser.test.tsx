import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { debugLog } from './log/debugLog.ts'
import { updatePreferences, usePreference } from './preferences.ts'

test('a component is drawn again only when its own field changes', async () => {
  let draws = 0
  function Filters() {
    draws++
    return <p>{usePreference('selectedPhotoFilters').huePercentage[0]}</p>
  }
  const screen = await render(<Filters />)
  const before = draws
  updatePreferences({ sessionID: 9 })
  await expect.element(screen.getByText('0.5')).toBeVisible()
  expect(draws).toBe(before)
  updatePreferences(({ selectedPhotoFilters }) => ({
    selectedPhotoFilters: { ...selectedPhotoFilters, huePercentage: [0.7, 1] },
  }))
  await expect.element(screen.getByText('0.7')).toBeVisible()
})

test('the log is written once the screen shows the change', async () => {
  const { container } = await render(<Session />)
  let shown: string | null = null
  updatePreferences({ sessionID: 9 })
  debugLog('Shown: ', () => {
    shown = container.textContent
    return {}
  })
  await expect.poll(() => shown).toBe('9')
})

const Session = () => usePreference('sessionID')
