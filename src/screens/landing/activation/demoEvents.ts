/*
 * Holds the demo events as plain data, with what it takes to name, load and report each. The
 * landing screen picks the name for its design, translates it and adds the press handler.
 */
import {
  ONLINE_DEMO_360_ENV,
  ONLINE_DEMO_360_EVENT_ID,
  ONLINE_DEMO_360_KEY,
  ONLINE_DEMO_PB_ENV,
  ONLINE_DEMO_PB_EVENT_ID,
  ONLINE_DEMO_PB_KEY,
} from '../../../core/constants.ts'
import type { IconName } from '../../../ui/Icon.tsx'

export type DemoEventEntry = { key: string; name: string; icon: IconName; onPress: () => void }

/** Events to try the booth with. Each design has a name for them, the key of a text. */
export const demoEvents = [
  {
    key: 'vedizizuru',
    name: { old: 'BTN_PHOTO_BOOTH', variant1: 'LANDINGSPAGE_PHOTO_BOOTH_DEMO' },
    icon: 'photo',
    report: 'demo_vedizizuru',
    event: { env: ONLINE_DEMO_PB_ENV, eventID: ONLINE_DEMO_PB_EVENT_ID, accessKey: ONLINE_DEMO_PB_KEY },
  },
  {
    key: '360_spinner',
    name: { old: 'BTN_360_SPINNER', variant1: 'LANDINGSPAGE_360_SPINNER_DEMO' },
    icon: 'spinner',
    report: 'demo_spinner',
    event: { env: ONLINE_DEMO_360_ENV, eventID: ONLINE_DEMO_360_EVENT_ID, accessKey: ONLINE_DEMO_360_KEY },
  },
] as const

/**
 * Derived from the constant list, so the literal text keys and report names stay known to the
 * compiler.
 */
export type DemoEvent = (typeof demoEvents)[number]
