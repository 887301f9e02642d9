/*
 * Describes as plain data which cards the page has, in which order, and which slots each one
 * holds. The page draws one card per entry, so moving an entry moves the card. Slots that belong
 * to one stage of a session share a card, as the three of the post-session do, and cards with more
 * slots side by side are lower.
 */
import type { TextKey } from '../../../i18n/i18n.ts'
import type { TvAnimationSlot } from '../../animations/slots.ts'

export type Card = {
  /**
   * The page uses it as React's key, so no two cards may have the same.
   */
  key: string
  title: TextKey
  /**
   * Left out where the title is enough, as for recording or printing.
   */
  description?: TextKey
  /** Beside each other, or one below the other when they have texts of their own. */
  slots: readonly { slot: TvAnimationSlot; text?: TextKey }[]
  /** In points. */
  height: number
}

/** The animations in the order in which the page shows them. */
export const cards: readonly Card[] = [
  {
    key: 'pre_session',
    title: 'EXTERNAL_SCREEN_ALERT_REPLACE_ANIMATION_PRESESSION',
    description: 'EXTERNAL_SCREEN_ALERT_REPLACE_ANIMATION_PRESESSION_TEXT',
    slots: [{ slot: 'presession1' }, { slot: 'presession2' }],
    height: 85,
  },
  {
    key: 'countdown',
    title: 'EXTERNAL_SCREEN_ALERT_REPLACE_ANIMATION_COUNTDOWN',
    description: 'EXTERNAL_SCREEN_ALERT_REPLACE_ANIMATION_COUNTDOWN_TEXT',
    slots: [{ slot: 'countdown' }],
    height: 180,
  },
  {
    key: 'recording',
    title: 'EXTERNAL_SCREEN_ALERT_REPLACE_ANIMATION_RECORDING',
    slots: [{ slot: 'recording' }],
    height: 180,
  },
  {
    key: 'postsession',
    title: 'EXTERNAL_SCREEN_ALERT_REPLACE_ANIMATION_POSTSESSION',
    description: 'EXTERNAL_SCREEN_ALERT_REPLACE_ANIMATION_POSTESSION_TEXT',
    slots: [{ slot: 'postsession1' }, { slot: 'postsession2' }, { slot: 'postsession3' }],
    height: 50,
  },
  {
    key: 'processing',
    title: 'EXTERNAL_SCREEN_ALERT_REPLACE_ANIMATION_PROCESSING',
    slots: [
      { slot: 'processing', text: 'EXTERNAL_SCREEN_ALERT_REPLACE_ANIMATION_PROCESSING_TEXT' },
      { slot: 'processingfinished', text: 'EXTERNAL_SCREEN_ALERT_REPLACE_ANIMATION_FINISHED' },
    ],
    height: 180,
  },
  {
    key: 'printing',
    title: 'EXTERNAL_SCREEN_ALERT_REPLACE_ANIMATION_PRINTING',
    slots: [{ slot: 'printing' }],
    height: 180,
  },
  {
    key: 'thanks',
    title: 'EXTERNAL_SCREEN_ALERT_REPLACE_ANIMATION_THANKS',
    slots: [{ slot: 'thanks' }],
    height: 180,
  },
]
