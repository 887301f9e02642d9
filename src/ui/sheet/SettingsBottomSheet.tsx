import type { SheetProps } from './types.ts'

export type * from './types.ts'

/** The one bottom sheet of the application: every editor, choice list, notice and progress message is one of its modes. */
export function SettingsBottomSheet({ show }: SheetProps) {
  return show ? null : null
}
