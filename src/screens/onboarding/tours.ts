// What a new operator is shown, by the name under which the maker compares the designs.
import type { TextKey } from '../../i18n/i18n.ts'

export type Slide = {
  /** In `assets/onboarding/`. */
  picture: string
  title: TextKey
  text?: TextKey
  topButton: TextKey
  /** Leaves the tour. */
  bottomButton?: TextKey
}

export type Tour = {
  /** How it shows where one is: a dot for each slide after the first, or "1/2". */
  progress: 'dots' | 'numbers'
  slides: readonly Slide[]
}

const topButton = 'ONBOARDING_BTN_NEXT'

export const tours: ReadonlyMap<string, Tour> = new Map<string, Tour>([
  [
    'variant1',
    {
      progress: 'dots',
      slides: [
        {
          picture: 'ob_a_sample_one.png',
          title: 'ONBOARDING_A_SCREEN_ONE_TITLE',
          text: 'ONBOARDING_A_SCREEN_ONE_DESC',
          topButton: 'ONBOARDING_BTN_SHOW',
          bottomButton: 'ONBOARDING_BTN_SELF',
        },
        { picture: 'ob_a_sample_two.png', title: 'ONBOARDING_A_SCREEN_TWO_TITLE', topButton },
        { picture: 'ob_a_sample_three.png', title: 'ONBOARDING_A_SCREEN_THREE_TITLE', topButton },
        { picture: 'ob_a_sample_four.png', title: 'ONBOARDING_A_SCREEN_FOUR_TITLE', topButton },
      ],
    },
  ],
  [
    'variant2',
    {
      progress: 'numbers',
      slides: [
        {
          picture: 'ob_b_sample_one.png',
          title: 'ONBOARDING_B_SCREEN_ONE_TITLE',
          text: 'ONBOARDING_B_SCREEN_ONE_DESC',
          topButton,
          bottomButton: 'ONBOARDING_BTN_SKIP',
        },
        {
          picture: 'ob_b_sample_two.png',
          title: 'ONBOARDING_B_SCREEN_TWO_TITLE',
          text: 'ONBOARDING_B_SCREEN_TWO_DESC',
          topButton: 'ONBOARDING_BTN_NOW',
        },
      ],
    },
  ],
])
