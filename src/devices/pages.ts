import type { Pages } from '../settings/registry.ts'
import { BlueToothMethods } from './bluetooth/settings/BlueToothMethods.tsx'
import { ConnectoToBluetooth } from './bluetooth/settings/ConnectoToBluetooth.tsx'
import { CameraSettings } from './camera/settings/CameraSettings.tsx'
import { CameraGoProConnection } from './gopro/settings/CameraGoProConnection.tsx'
import { ConnectToPrinter } from './printing/settings/ConnectToPrinter.tsx'
import { Printer } from './printing/settings/Printer.tsx'

type DevicePages =
  | 'menu_camera'
  | 'SETTING_CAMERA_GOPRO_TITLE'
  | 'menu_print'
  | 'printing_selector_quenvar_available_printers'
  | 'menu_bluetooth_methods'
  | 'bt_default_connect'
  | 'bt_achha_connect'
  | 'bt_chacktok_connect'

declare module '../settings/registry.ts' {
  interface SettingsPages extends Record<DevicePages, true> {}
}

export default {
  menu_camera: CameraSettings,
  SETTING_CAMERA_GOPRO_TITLE: CameraGoProConnection,
  menu_print: Printer,
  printing_selector_quenvar_available_printers: ConnectToPrinter,
  menu_bluetooth_methods: BlueToothMethods,
  bt_default_connect: ConnectoToBluetooth,
  bt_achha_connect: ConnectoToBluetooth,
  bt_chacktok_connect: ConnectoToBluetooth,
} satisfies Pages<DevicePages>
