import { collectPages } from '../collectPages.ts'

const reelTools = ['mirtelo_create_new', 'mirtelo_manage_gallery'] as const

/** The tools that nobody is offered, since their pages aren't there yet. */
export const getMissingTools = (): readonly string[] => reelTools.filter((key) => !(key in collectPages()))
