import { type ReactNode, useState } from 'react'
import { useTranslation } from '../i18n/i18n.ts'
import { SettingsHeader } from '../ui/header/SettingsHeader.tsx'
import { EmptyPage } from '../ui/page/EmptyPage.tsx'
import { PageFooter } from '../ui/page/PageFooter.tsx'
import layout from '../ui/page/ScrollingPage.module.css'
import { BottomSheetListSelector } from '../ui/sheet/editors/BottomSheetListSelector.tsx'
import css from './ConnectPage.module.css'

type Props<Device> = {
  pageTitle?: string
  pageSubtitle?: string
  devices: readonly Device[]
  /** Shown while there are none. */
  empty?: string
  /** Searches anew. */
  onRefresh: () => void
  onConnect: (device: Device) => void
  /** The sheets of the page. */
  children?: ReactNode
}

/** Operators look for a device, choose one of those that were found, and connect it. */
export function ConnectPage<Device extends { readonly id: string; readonly name: string }>(props: Props<Device>) {
  const { pageTitle, pageSubtitle, devices, empty, onRefresh, onConnect, children } = props
  const { t } = useTranslation()
  const [chosenId, choose] = useState<string>()
  const chosen = devices.find(({ id }) => id === chosenId)
  return (
    <main className={layout.page}>
      <SettingsHeader title={pageTitle} subtitle={pageSubtitle} enableBack enableRefresh onRefresh={onRefresh} />
      <div className={`${layout.body} ${layout.outside} ${css.list}`}>
        {devices.length ? (
          <BottomSheetListSelector
            options={devices.map(({ id, name }) => ({ value: id, label: name }))}
            value={chosenId}
            onChange={({ value }) => choose(String(value))}
          />
        ) : (
          <EmptyPage icon="search">{empty ?? t('DEVICES_EMPTY')}</EmptyPage>
        )}
      </div>
      <PageFooter
        text={t('SETTING_CAMERA_GOPRO_CONNECT')}
        pale={!chosen}
        onPress={() => {
          if (chosen) onConnect(chosen)
        }}
      />
      {children}
    </main>
  )
}
