/*
 * Follows errors from the moment they are told until the operator has had time to read them. They
 * are stored in a list, and a look at the route and the banner, after each change of either,
 * decides whether the next one is shown and whether the last one may be forgotten.
 */
import { beforeEach, expect, test } from 'vitest'
import { pass, setSpeed } from '../core/clock.ts'
import { OPERATOR_ERRORS } from '../core/storageKeys.ts'
import { storageDel, storageGet } from '../core/store.ts'
import { getBanner, hideBanner, showBanner } from './banner.ts'
import { navigate, reset } from './navigation.ts'
import { tellOperator } from './tellOperator.ts'

const REFUSED = 'SETTINGS_CHANGE_REFUSED'

/** What can be read now. */
const read = () => (getBanner().visible ? getBanner().message : undefined)

beforeEach(() => {
  setSpeed(0)
  // Leaving the operator's screens comes first, and the list is emptied before the banner is
  // hidden. Otherwise an error from the last test could be shown again.
  reset('Main')
  storageDel(OPERATOR_ERRORS)
  hideBanner()
})

test('an error waits for the operator, and comes once however often it was told', async () => {
  for (let times = 0; times < 10; times++) tellOperator(REFUSED)
  navigate('Session', { sessionType: 'photo' })
  reset('Main')
  await pass(60_000)
  expect(read()).toBe(undefined)
  navigate('Menu')
  expect(read()).toBe(REFUSED)
  // The error is still stored while its banner is up, so telling it again adds nothing. Once the
  // banner has run out it's removed, and the next telling counts as new.
  tellOperator(REFUSED)
  await pass(4001)
  expect([read(), storageGet(OPERATOR_ERRORS)]).toEqual([undefined, undefined])
  tellOperator(REFUSED)
  expect(read()).toBe(REFUSED)
})

test('what another banner covers comes again, and two errors come one after the other', async () => {
  navigate('Menu')
  tellOperator(REFUSED)
  tellOperator('SETTINGS_MIRTELO_ERROR')
  // When this banner goes, its message isn't the one that was noted as shown, so the refused error
  // stays first in the list and gets its full time again.
  showBanner('SETTINGS_REMOVED_SELECTED', 'success')
  await pass(3001)
  expect(read()).toBe(REFUSED)
  await pass(4001)
  expect(read()).toBe('SETTINGS_MIRTELO_ERROR')
  await pass(4001)
  expect(read()).toBe(undefined)
})
