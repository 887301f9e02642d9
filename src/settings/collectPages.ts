import type { PageKey, Pages } from './registry.ts'

const folders = import.meta.glob<Partial<Pages<PageKey>>>('../**/pages.ts', { eager: true, import: 'default' })

/** The settings pages of all folders. Not before one is drawn: pages open screens, and the screens need the pages. */
export const collectPages = () => Object.assign({}, ...Object.values(folders)) as Pages<PageKey>
