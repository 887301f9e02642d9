import type { Screens } from '../../app/screens.ts'
import type { PickedFile } from '../../platform/filePicker.ts'
import { FilePicker } from './FilePicker.tsx'

type PickerRoutes = {
  /** `pickFiles` opens this screen. */
  FilePicker: { types: readonly string[]; several: boolean; onPick: (files: PickedFile[]) => void }
}

declare module '../../app/screens.ts' {
  interface Routes extends PickerRoutes {}
}

export default {
  FilePicker: { screen: FilePicker, transition: 'slideFromBottom' },
} satisfies Screens<PickerRoutes>
