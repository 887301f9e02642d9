// The settings pages of all folders. A folder's pages.ts names its pages, and gives their components.
import type { ComponentType } from 'react'
import type { SettingsPageParams } from './routes.ts'

/** Every page by its key, which for most is also a key of the event's settings tree: each pages.ts adds its own. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by declaration merging
export interface SettingsPages {}

export type PageKey = keyof SettingsPages

/** What a page may take. What it doesn't ask for it doesn't get: without `pageKey` a header's star does nothing. */
export type PageProps = Omit<SettingsPageParams, 'activePage' | 'pageSection' | 'previewEffect'> & {
  pageKey: string
  pageSubtitle?: string
}

/** What a folder's pages.ts exports by default. */
export type Pages<Key extends PropertyKey> = Record<Key, ComponentType<PageProps>>
