import { useState } from 'react'
import css from '../gallery/pages.module.css'
import { SettingsHeader } from '../header/SettingsHeader.tsx'
import { Snackbar } from '../Snackbar.tsx'
import { SettingsSectionContainer } from '../sections/SettingsSectionContainer.tsx'
import { SettingsSectionHeader } from '../sections/SettingsSectionHeader.tsx'
import { SettingsTextRow } from '../sections/SettingsTextRow.tsx'
import { DeviceStatusRow } from './DeviceStatusRow.tsx'
import { SettingsBlockRow } from './SettingsBlockRow.tsx'
import { SettingsRowSelector } from './SettingsRowSelector.tsx'
import { SettingsRowSwitch } from './SettingsRowSwitch.tsx'
import { sharedStyles } from './sharedStyles.ts'

export default function Settings() {
  const [beep, setBeep] = useState(true)
  const [flash, setFlash] = useState(false)
  const [banner, setBanner] = useState(true)
  const showBanner = () => setBanner(!banner)
  return (
    <main className={css.page}>
      <SettingsHeader
        title="Sessions"
        subtitle="Essentials"
        pageKey="sessions"
        enableSearch
        enableFavorite
        enableMenu
      />
      <div className={`${css.body} ${sharedStyles.settingsBottomPadding}`}>
        <SettingsSectionContainer>
          <SettingsSectionHeader title="Countdown" />
          <div className={css.row}>
            <SettingsRowSelector
              title="Countdown Photos"
              description="The time the guest will have to pose before the app takes the photo."
              value="3 secs"
              onPress={showBanner}
            />
            <div className={sharedStyles.highlight} />
          </div>
          <SettingsRowSelector
            title="Animated GIF in-between time"
            description="This sets the countdown for every photo taken after the first one."
            value="1 secs"
            onPress={showBanner}
          />
          <SettingsRowSwitch
            title="Beep sounds"
            description="Sound thats plays during the session countdown seconds"
            value={beep}
            onToggle={() => setBeep(!beep)}
          />
          <SettingsRowSwitch
            title="Flash during Countdown"
            description="Let the light of the device camera flash while the countdown runs."
            value={flash}
            onToggle={() => setFlash(!flash)}
          />
        </SettingsSectionContainer>
        <SettingsSectionContainer>
          <SettingsSectionHeader title="Preview" />
          <SettingsRowSwitch
            title="Retake a Photo or Video"
            description="Allows guests to retake the photo or video either from the sharing screen or during the session for multiple photos/videos"
            value
          />
          <SettingsRowSwitch title="Liveview Background" value={false} disabled />
          <SettingsRowSelector
            title="Use Overlay from Function"
            description="The session function whose overlay is shown over the live picture."
            value="Photo"
            disabled
            onPress={showBanner}
          />
          <SettingsRowSelector
            title="Photo Template"
            description="The photo template that is used for the photos on the wall."
            previewImage
            value="17"
            onPress={showBanner}
          />
          <SettingsRowSelector
            title="Border Color"
            description="The color of the lines around the cells."
            color="#F98370"
            onPress={showBanner}
          />
          <SettingsRowSelector
            title="Event name"
            value="The long wedding of Emma and Noah, with all of their friends"
            numberOfLines={3}
            onPress={showBanner}
          />
        </SettingsSectionContainer>
        <SettingsSectionContainer>
          <SettingsSectionHeader title="Connectivity" />
          <DeviceStatusRow value="192.168.1.24 (auto)" isActive />
          <DeviceStatusRow value="192.168.1.24 (auto)" isActive={false} isLoading allowRetry />
          <DeviceStatusRow value="192.168.1.24 (auto)" isActive={false} errorConnecting allowRetry />
          <SettingsTextRow value="By activating this feature, you accept Kalvion's <link-t>Terms and Conditions</link-t> and <link-p>Privacy Policy</link-p>, which allow us to process newly uploaded photos for face classification and search. This feature can be disabled at any time." />
          <SettingsBlockRow value="Access Kalvion Designer on our desktop website to manage templates" />
        </SettingsSectionContainer>
      </div>
      <Snackbar visible={banner} success text="Succesfully uploaded file!" />
    </main>
  )
}
