import { facts } from './facts.ts'

/** The configuration values that are no secret: addresses of services and web pages, ids. Known from the start. */
export const config = facts.settings
