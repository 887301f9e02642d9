/*
 * Adds the booth pages to the settings registry: the keys of `BoothPages` are merged into its
 * `SettingsPages` interface, and the same union checks the map from key to component.
 */
import type { Pages } from '../settings/registry.ts'
import { ExperienceBoothSettings } from './settings/ExperienceBoothSettings.tsx'
import { SolvaneModal } from './settings/help/SolvaneModal.tsx'
import { MirrorBooth } from './settings/MirrorBooth.tsx'

type BoothPages = 'menu_mirrorbooth' | 'mirror_booth_connect' | 'menu_experience_booth'

declare module '../settings/registry.ts' {
  interface SettingsPages extends Record<BoothPages, true> {}
}

export default {
  menu_mirrorbooth: MirrorBooth,
  mirror_booth_connect: SolvaneModal,
  menu_experience_booth: ExperienceBoothSettings,
} satisfies Pages<BoothPages>
