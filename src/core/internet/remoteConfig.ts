// Values that the maker changes from afar, to compare designs.
import { fetchAndActivate, getValue } from '../../platform/internet/remoteConfig.ts'
import { joinable } from '../joinable.ts'

export const RemoteConfigParameter = {
  DEBUG: 'test_parameter',
  ONBOARDING: 'onboarding',
  LANDINGPAGE: 'landing',
} as const

const defaults = new Map<string, string>([
  [RemoteConfigParameter.DEBUG, ''],
  [RemoteConfigParameter.ONBOARDING, 'old'],
  [RemoteConfigParameter.LANDINGPAGE, 'old'],
])

const fetchSettings = { timeout: 5000, interval: 12 * 60 * 60 * 1000 }

/** Asks for the latest values, so that `retrieveValueRC` knows them. Answers whether that worked. */
export const initRemoteConfig = joinable(async () => {
  // With this value the maker makes a booth keep what it has.
  if (retrieveValueRC(RemoteConfigParameter.DEBUG)) return true
  return fetchAndActivate(fetchSettings)
})

/** The value of a parameter; undefined for an unknown one. */
export const retrieveValueRC = (name: string) =>
  defaults.has(name) ? (getValue(name) ?? defaults.get(name)) : undefined
