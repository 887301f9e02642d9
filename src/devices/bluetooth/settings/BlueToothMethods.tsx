import { useState } from 'react'
import { usePreferences } from '../../../core/preferences.ts'
import { dataUploader } from '../../../event/sync/dataUploader.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import type { Edit } from '../../../settings/page/editors.ts'
import { RowsPage } from '../../../settings/page/RowsPage.tsx'
import type { PageKey, PageProps } from '../../../settings/registry.ts'
import { showBanner } from '../../../shell/banner.ts'
import { SettingsTabMenu } from '../../../ui/page/SettingsTabMenu.tsx'
import { ErrorSheet } from '../../../ui/sheet/ErrorSheet.tsx'
import { removeDevice } from '../BluetoothManager.ts'
import { useConnectedDevices } from './useConnectedDevices.ts'

const tabs = [
  { value: 'bt_method_default', label: 'SETTINGS_BLUETOOTH_DEFAULT', field: 'btMethodDefault' },
  { value: 'bt_method_achha', label: 'SETTINGS_BLUETOOTH_ACHHA_TECH', field: 'btMethodAchha' },
  { value: 'bt_method_chacktok', label: 'SETTINGS_BLUETOOTH_CHACKTOK', field: 'btMethodChacktok' },
] as const

type Tab = (typeof tabs)[number]['value']

/** How the platform is driven that turns around the guests: each tab is a way. */
export function BlueToothMethods(page: PageProps) {
  const { t } = useTranslation()
  const { preferences } = usePreferences()
  const set = tabs.find(({ field }) => preferences?.[field])?.value
  const [tab, setTab] = useState<Tab>(set ?? 'bt_method_default')
  if (set && set !== tab) setTab(set)
  const { devices, check, isMissing, hide } = useConnectedDevices()

  const connect: Edit = ({ key }) => {
    if (!devices) return check
    if (!devices.length) return { page: key as PageKey, title: t('SETTING_BLUETOOTH_CONNECT_BLUETOOTH') }
    return async () => {
      await Promise.all(devices.map(({ id }) => removeDevice(id)))
      const left = await check()
      if (left?.length) showBanner('ERROR_GENERIC', 'error', 3000)
      else if (left) showBanner('SETTINGS_DEVICE_DISCONNECTED', 'success', 3000)
    }
  }

  return (
    <RowsPage
      {...page}
      tab={tab}
      tabs={
        <SettingsTabMenu<Tab>
          menuItems={tabs.map(({ value, label }) => ({ value, label: t(label) }))}
          activeTab={tab}
          activeItemChanged={(next) =>
            next !== set && dataUploader(tabs.map(({ value }) => ({ key: value, val: value === next })))
          }
          scroll
          buttonsStyle
        />
      }
      edits={{ bt_default_connect: connect, bt_achha_connect: connect, bt_chacktok_connect: connect }}
      context={{ connectedDevices: devices }}
    >
      <ErrorSheet text={t('BLUETOOTH_MISSING')} show={isMissing} onClose={hide} />
    </RowsPage>
  )
}
