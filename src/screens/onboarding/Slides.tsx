import { type CSSProperties, useEffect, useState } from 'react'
import { after } from '../../core/clock.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { assetPath, fileAddress } from '../../platform/files.ts'
import { StatusBarHeight } from '../../ui/header/StatusBarHeight.tsx'
import { SettingsFooter } from '../../ui/page/SettingsFooter.tsx'
import { useFling } from '../../ui/touch/useFling.ts'
import type { TapGuard } from '../../ui/touch/useTapGuard.ts'
import page from './page.module.css'
import css from './Slides.module.css'
import type { Tour } from './tours.ts'

const SHOWN_FOR = 3000

type Props = { tour: Tour; guard: TapGuard; onEnd: () => void }

/** A greeting, and slides that follow each other in a circle until somebody acts. */
export function Slides({ tour: { slides, progress }, guard, onEnd }: Props) {
  const { t } = useTranslation()
  const [at, setAt] = useState(0)
  const [turns, setTurns] = useState(false)
  const last = slides.length - 1
  const slide = slides[at]

  useEffect(() => (turns ? after(SHOWN_FOR, () => setAt(at === last ? 1 : at + 1)) : undefined), [turns, at, last])

  /** Whoever comes to the first of the circle sees them turn again. */
  function turnTo(next: number) {
    setAt(next)
    setTurns(next === 1 && next !== at)
  }

  const fling = useFling(
    () => at > 0 && turnTo(Math.max(1, at - 1)),
    () => at > 0 && turnTo(Math.min(last, at + 1)),
  )

  return (
    <main className={`${page.page} ${css.stage}`}>
      <StatusBarHeight />
      <div className={css.progress}>
        {progress === 'numbers' && `${at + 1}/${slides.length}`}
        {progress === 'dots' && at > 0 && slides.slice(1).map((_, dot) => <i key={dot} data-on={dot + 1 === at} />)}
      </div>
      <div className={css.track} style={{ '--at': at } as CSSProperties} {...fling}>
        {slides.map(({ picture, title, text }, index) => (
          <section key={picture} className={css.slide} inert={index !== at}>
            <div className={page.titles}>
              <h1>{t(title)}</h1>
              {text && <p>{t(text)}</p>}
            </div>
            <img src={fileAddress(assetPath(`onboarding/${picture}`))} alt="" />
          </section>
        ))}
      </div>
      <SettingsFooter
        topButtonText={slide && t(slide.topButton)}
        topButtonPress={() => guard(() => (at === 0 ? turnTo(1) : onEnd()))}
        bottomButtonText={slide?.bottomButton && t(slide.bottomButton)}
        bottomButtonPress={() => guard(onEnd)}
        bottombuttonAltStyle
      />
    </main>
  )
}
