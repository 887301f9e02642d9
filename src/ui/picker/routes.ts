import type { PickedFile } from '../../platform/filePicker.ts'
import type { Screens } from '../../shell/screens.ts'
import { FilePicker } from './FilePicker.tsx'

type PickerRoutes = {
  /** `pickFiles` opens this screen. */
  FilePicker: {
    types: readonly string[]
    several: boolean
    sticksOnly: boolean
    onPick: (files: PickedFile[]) => void
  }
}

declare module '../../shell/screens.ts' {
  interface Routes extends PickerRoutes {}
}

export default {
  FilePicker: { screen: FilePicker, transition: 'slideFromBottom' },
} satisfies Screens<PickerRoutes>
