/*
 * Draws one card of the custom animations, with a preview and two buttons for each of its slots.
 * It holds no state and touches no file: a press passes the slot to the owner's callback, which
 * has to do the work.
 */
import { useTranslation } from '../../../i18n/i18n.ts'
import { FileCard } from '../../../ui/lists/FileCard.tsx'
import { SettingsSectionContainer } from '../../../ui/sections/SettingsSectionContainer.tsx'
import { SettingsSectionHeader } from '../../../ui/sections/SettingsSectionHeader.tsx'
import { SettingsTextRow } from '../../../ui/sections/SettingsTextRow.tsx'
import type { TvAnimationSlot } from '../../animations/slots.ts'
import css from './AnimationCard.module.css'
import { AnimationPreview } from './AnimationPreview.tsx'
import type { Card } from './cards.ts'

type Props = {
  card: Card
  /**
   * Holds for all slots of the card at once.
   */
  disabled: boolean
  /**
   * Gets the slot and not the card, as a card can have several.
   */
  onReplace: (slot: TvAnimationSlot) => void
  onReset: (slot: TvAnimationSlot) => void
}

/** What the television plays at one moment of a session, and what can be done about it. */
export function AnimationCard({ card, disabled, onReplace, onReset }: Props) {
  const { t } = useTranslation()
  // Title, description and a slot's text are translation keys. One slot with a text is enough to
  // stack the whole list; a slot without one gets no title.
  const { title, description, slots, height } = card
  return (
    <SettingsSectionContainer>
      <SettingsSectionHeader title={t(title)} />
      {description && <SettingsTextRow value={t(description)} />}
      <ul className={`${css.slots} ${slots.some(({ text }) => text) ? css.stacked : ''}`}>
        {slots.map(({ slot, text }) => (
          <FileCard
            key={slot}
            title={text && t(text)}
            height={height}
            disabled={disabled}
            buttons={[
              { text: t('EXTERNAL_SCREEN_CUSTOM_ANIMATIONS_REPLACE'), onPress: () => onReplace(slot) },
              { text: t('EXTERNAL_SCREEN_CUSTOM_ANIMATIONS_RESET'), onPress: () => onReset(slot) },
            ]}
          >
            <AnimationPreview slot={slot} />
          </FileCard>
        ))}
      </ul>
    </SettingsSectionContainer>
  )
}
