/*
 * Draws the cards from `getCards` one below the other, and a footer button that opens a sheet with
 * two links to help. `Steps` draws one card and `toText` one part of a step. The only state is
 * whether the sheet is open; how far the operator has come is not kept.
 */
import { useState } from 'react'
import { useTranslation } from '../../../i18n/i18n.ts'
import { config } from '../../../platform/config.ts'
import { open } from '../../../platform/internet/links.ts'
import type { PageProps } from '../../../settings/registry.ts'
import { SettingsHeader } from '../../../ui/header/SettingsHeader.tsx'
import layout from '../../../ui/page/ScrollingPage.module.css'
import { SettingsFooter } from '../../../ui/page/SettingsFooter.tsx'
import { SettingsSectionContainer } from '../../../ui/sections/SettingsSectionContainer.tsx'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'
import { useTapGuard } from '../../../ui/touch/useTapGuard.ts'
import css from './SolvaneModal.module.css'
import { type Card, getCards, type Words } from './steps.ts'

/** How the mirror box is connected, and where to find help. */
export function SolvaneModal({ pageTitle, pageSubtitle }: PageProps) {
  const { t } = useTranslation()
  // Both help buttons share this one guard: after a tap on either, a further tap on either is
  // ignored for 1000 ms. With a guard for each, two quick taps could open both links.
  const guard = useTapGuard(1000)
  const [asksForHelp, setAsking] = useState(false)
  const scheduleMeeting = () => guard(() => open(config.MEETING_URL))
  const openKnowlegdeBase = () => guard(() => open(config.KNOWLEDGE_BASE_URL))

  // The cards are made during drawing, so their texts are looked up again each time. Their order
  // is fixed, which is why the index can serve as key and, plus one, as the number shown.
  return (
    <main className={layout.page}>
      <SettingsHeader title={pageTitle} subtitle={pageSubtitle} enableBack />
      <div className={`${layout.body} ${css.cards}`}>
        {getCards().map((card, index) => (
          <Steps key={index} {...card} number={index + 1} />
        ))}
      </div>
      <SettingsFooter
        transparentBackground
        bottombuttonAltStyle
        bottomButtonText={t('SETTINGS_MIRROR_BOOTH_SOLVANE_SUPPORT')}
        bottomButtonPress={() => setAsking(true)}
      />
      <SettingsBottomSheet
        infoWindow
        title={t('SETTINGS_MIRROR_BOOTH_SOLVANE_SUPPORT_CONTACT')}
        value={t('SETTINGS_MIRROR_BOOTH_SOLVANE_SUPPORT_DESCRIPTION')}
        infoButtons={[
          { title: t('SETTINGS_SCHEDULE_MEETING'), altStyle: true, onPress: scheduleMeeting },
          { title: t('SETTINGS_KNOWLEGDE_BASE'), normalStyle: true, onPress: openKnowlegdeBase },
        ]}
        show={asksForHelp}
        onClose={() => setAsking(false)}
      />
    </main>
  )
}

/**
 * `place` alone decides between a numbered and a plain list. The count of `steps` is not looked
 * at, so a card with several steps must have a `place` to get numbers.
 */
function Steps({ number, title, place, steps }: Card & { number: number }) {
  // One step alone needs no number.
  const List = place ? 'ol' : 'ul'
  return (
    <SettingsSectionContainer>
      <div className={css.card}>
        <h2>
          <span>{number}</span>
          {title}
        </h2>
        {place && <p>{place}</p>}
        <List>
          {steps.map((words, index) => (
            <li key={index}>{words.map(toText)}</li>
          ))}
        </List>
      </div>
    </SettingsSectionContainer>
  )
}

/**
 * The parts of a step are separate texts, so each brings the space that parts it from the next. A
 * comma must therefore stand inside its part, as in "USB Debugging,", or a space would come before
 * it. Strings in a list need no key, elements do.
 */
const toText = (part: Words[number], index: number) =>
  typeof part === 'string' ? `${part} ` : <b key={index}>{part.bold} </b>
