import { SettingsBottomSheet } from './SettingsBottomSheet.tsx'

type Props = {
  title?: string
  show: boolean
  /** Beside the spinner instead of below it. */
  loaderTextLeft?: boolean
  /** What lies beneath can still be used, such as its way back. */
  modeless?: boolean
}

/** Tells that something is going on. Nobody can close it: it goes when that has ended. */
export const LoaderSheet = (props: Props) => <SettingsBottomSheet loader disableClose {...props} onClose={() => {}} />
