/*
 * Puts the experience's question on a page of its own and starts the session with the answer. The
 * item arrives as a finished record; a touch copies it with the answer added and hands it to
 * `startExperience`. Closing goes back one page, while guests who walk away end up at Main.
 */
import { sendLogEvent } from '../../../core/internet/analytics.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { fileAddress } from '../../../platform/files.ts'
import { goBack, navigate, useIsFocused } from '../../../shell/navigation.ts'
import type { Routes } from '../../../shell/screens.ts'
import { Icon } from '../../../ui/Icon.tsx'
import { ABANDONED, useIdle } from '../../../ui/touch/useIdle.ts'
import { useTapGuard } from '../../../ui/touch/useTapGuard.ts'
import css from './ExperienceChoice.module.css'
import { inLanguage } from './info.ts'
import { startExperience } from './startExperience.ts'

/** What the experience wants to know before its session. */
export function ExperienceChoice({ item }: Routes['ExperienceChoice']) {
  const { t } = useTranslation()
  // One guard for closing and for answering, so that a quick second touch can't do the other thing
  // as well.
  const guard = useTapGuard(1000)
  useIdle(useIsFocused(), ABANDONED, () => navigate('Main'))
  const { choices, choiceBackground } = item

  // The route's item stays as it was, so an answer given earlier can't linger in it. The event is
  // sent from the callback, and so not for a session that is refused.
  const pressedChoice = (value: string) =>
    startExperience({ ...item, sessionChoiceVal: value }, () =>
      sendLogEvent('experience_started', { choice: item.key }),
    )

  return (
    <main className={css.page}>
      {choiceBackground && <img src={fileAddress(choiceBackground)} alt="" className={css.backdrop} />}
      <button
        type="button"
        aria-label={t('SESSION_OVERLAY_SELECTOR_CLOSE')}
        className={css.close}
        onClick={() => guard(goBack)}
      >
        <Icon name="close" />
      </button>
      <h1>{inLanguage(choices?.question)}</h1>
      <div className={css.answers}>
        {choices?.options?.map((option) => (
          <button key={option.value} type="button" onClick={() => guard(() => pressedChoice(option.value))}>
            {inLanguage(option)}
          </button>
        ))}
      </div>
    </main>
  )
}
