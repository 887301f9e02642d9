/*
 * Lists the cards of the television's animations and lets the operator replace or reset each slot.
 * A card hands its slot to `replaceFile`, which picks a file and passes it to `replaceAnimation`,
 * or to `ask`, which opens a question before `resetAnimation` runs. The new file isn't kept in
 * this component's state, since the slot's preference holds it. Scrolling calls `rest`, which
 * makes the previews stand still for a moment.
 */
import { useState } from 'react'
import { useTranslation } from '../../../i18n/i18n.ts'
import { showBanner } from '../../../shell/banner.ts'
import { goBack } from '../../../shell/navigation.ts'
import { SettingsHeader } from '../../../ui/header/SettingsHeader.tsx'
import { FlatListItem } from '../../../ui/lists/FlatListItem.tsx'
import layout from '../../../ui/page/ScrollingPage.module.css'
import { pickFiles } from '../../../ui/picker/pickFiles.ts'
import { sharedStyles } from '../../../ui/rows/sharedStyles.ts'
import { Snackbar } from '../../../ui/Snackbar.tsx'
import { SettingsTextRow } from '../../../ui/sections/SettingsTextRow.tsx'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'
import { useTapGuard } from '../../../ui/touch/useTapGuard.ts'
import type { TvAnimationSlot } from '../../animations/slots.ts'
import { AnimationCard } from './AnimationCard.tsx'
import { cards } from './cards.ts'
import { replaceAnimation, resetAnimation, typesOf } from './ownAnimations.ts'
import { rest } from './playTogether.ts'

/** The operator puts files of their own in the place of the television's animations. */
export function TvCustomAnimations() {
  const { t } = useTranslation()
  // A quick second tap on the cross must not go back twice, or the page below would be left as
  // well.
  const guard = useTapGuard(1000)
  // One flag for the whole page: each card is disabled while a single file is being replaced.
  const [isReplacing, setReplacing] = useState(false)
  // The slot whose reset is in question. The sheet is open exactly while this is set, so clearing
  // it closes the sheet.
  const [asked, ask] = useState<TvAnimationSlot>()

  async function replaceFile(slot: TvAnimationSlot) {
    const [file] = await pickFiles({ types: typesOf(slot) })
    // Without a picked file it ends here, before the cards are disabled and the snackbar appears.
    if (!file) return
    setReplacing(true)
    const problem = await replaceAnimation(slot, file)
    setReplacing(false)
    // `problem` is the key of a text, or undefined when the slot now plays the new file.
    if (problem) showBanner(problem)
  }

  function resetToDefault() {
    if (asked) resetAnimation(asked)
    ask(undefined)
  }

  return (
    <main className={layout.page}>
      <SettingsHeader title={t('EXTERNAL_SCREEN_CUSTOM_ANIMATIONS')} enableClose onClose={() => guard(goBack)} />
      <div className={layout.body} onScroll={rest}>
        <div className={sharedStyles.settingsBottomPadding}>
          <div className={layout.outside}>
            <SettingsTextRow value={t('EXTERNAL_SCREEN_CUSTOM_ANIMATIONS_REPLACE_TEXT')} />
          </div>
          {cards.map((card) => (
            <FlatListItem key={card.key}>
              <AnimationCard card={card} disabled={isReplacing} onReplace={replaceFile} onReset={ask} />
            </FlatListItem>
          ))}
        </div>
      </div>
      <Snackbar visible={isReplacing} text={t('EXTERNAL_SCREEN_UPLOADING')} />
      <SettingsBottomSheet
        infoWindow
        show={!!asked}
        title={t('EXTERNAL_SCREEN_ALERT_REPLACE_ANIMATION_TITLE')}
        value={t('EXTERNAL_SCREEN_ALERT_REPLACE_ANIMATION_TEXT')}
        infoButtons={[{ title: t('EXTERNAL_SCREEN_ALERT_REPLACE_ANIMATION_BUTTON'), onPress: resetToDefault }]}
        onClose={() => ask(undefined)}
      />
    </main>
  )
}
