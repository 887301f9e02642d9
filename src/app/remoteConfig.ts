// Values that the maker changes from afar, to compare designs.
import { notBuilt } from '../platform/notBuilt.ts'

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

/** Asks for the latest values, so that `retrieveValueRC` knows them. Answers whether that worked. */
export async function initRemoteConfig() {
  notBuilt('initRemoteConfig')
  return false
}

/** The value of a parameter; undefined for an unknown one. */
export const retrieveValueRC = (name: string) => defaults.get(name)
