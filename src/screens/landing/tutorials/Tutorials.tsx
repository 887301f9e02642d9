/*
 * Shows the list of tutorials with a button for the page that has them all. Both only store an
 * address; that makes the warning appear, and the warning alone opens it. The button works out its
 * address when pressed, so it follows the language of that moment.
 */
import { useState } from 'react'
import { useTranslation } from '../../../i18n/i18n.ts'
import { GuestButton } from '../../../ui/guests/GuestButton.tsx'
import { SettingsHeader } from '../../../ui/header/SettingsHeader.tsx'
import { FlatListItem } from '../../../ui/lists/FlatListItem.tsx'
import { Column, Lead } from '../pieces.tsx'
import { LeavingAppWarning } from './LeavingAppWarning.tsx'
import { TutorialList } from './TutorialList.tsx'
import css from './Tutorials.module.css'
import { tutorialsPage } from './tutorials.ts'

export function Tutorials() {
  const { t } = useTranslation()
  // Undefined means that no question shows. Closing must set it back, or pressing the same
  // tutorial again would change nothing and the warning would stay away.
  const [address, setAddress] = useState<string>()
  return (
    <main className={css.tutorials}>
      <SettingsHeader
        transparentHeader
        titleCentered
        title={t('LANDINGSPAGE_TUTORIALS')}
        customTextColor="var(--pure-white)"
        enableBack
        arrowColor="var(--pure-white)"
        arrowColorBg="var(--art-dusk)"
      />
      <Column
        footer={
          <FlatListItem stays>
            <GuestButton onDark onPress={() => setAddress(tutorialsPage())}>
              {t('LANDINGS_TUTORIALS_BTN')}
            </GuestButton>
          </FlatListItem>
        }
      >
        <Lead>{t('LANDINGSPAGE_TUTORIALS_TEXT')}</Lead>
        <TutorialList onPress={setAddress} />
      </Column>
      <LeavingAppWarning address={address} onClose={() => setAddress(undefined)} />
    </main>
  )
}
