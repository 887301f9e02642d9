// Errors that the maker should learn of.
import { notBuilt } from './notBuilt.ts'

export type CrashReports = {
  /** `details` must not hold secrets or anything about a guest. */
  report: (error: unknown, details?: Record<string, string>) => void
}

export const crashReports: CrashReports = {
  report: () => notBuilt('crashReports.report'),
}
