import { useState } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import { request } from '../../platform/internet/http.ts'
import { goBack, useIsFocused } from '../../shell/navigation.ts'
import type { Routes } from '../../shell/screens.ts'
import { Icon } from '../../ui/Icon.tsx'
import { Loader } from '../../ui/Loader.tsx'
import { ForeignPage } from '../../ui/page/ForeignPage.tsx'
import { ABANDONED, useIdle } from '../../ui/touch/useIdle.ts'
import { useTapGuard } from '../../ui/touch/useTapGuard.ts'
import css from './Game.module.css'
import { useFromBox } from './useFromBox.ts'

/** One game of the mirror box, as long as somebody plays. */
export function Game({ url, gameTitle }: Routes['Game']) {
  const { t } = useTranslation()
  const guard = useTapGuard(1000)
  const [losses, setLosses] = useState(0)
  useIdle(useIsFocused(), ABANDONED, goBack)

  return (
    <main className={css.page}>
      <header>
        <button type="button" aria-label={t('BACKGROUND_GALLERY_CLOSE')} onClick={() => guard(goBack)}>
          <Icon name="close" size={20} />
        </button>
        <div>
          <h1>{gameTitle}</h1>
          <p>{t('GAME_CENTER')}</p>
        </div>
      </header>
      <GamePage key={losses} url={url} title={gameTitle} onLost={() => setLosses(losses + 1)} />
    </main>
  )
}

/** A frame shows the browser's own page about a box that is gone: before it loads, and when it was lost on the way. */
function GamePage({ url, title, onLost }: { url: string; title: string; onLost: () => void }) {
  const { t } = useTranslation()
  const { answer: isThere, failed } = useFromBox(() => findPage(url))
  const [isLoading, setLoading] = useState(true)

  async function check() {
    setLoading(false)
    if ((await request(url, { deadline: 5000 })).unreached) onLost()
  }

  if (failed) return <p className={css.problem}>{t('ERROR_GENERIC')}</p>
  return (
    <div className={css.game}>
      {isLoading && <Loader />}
      {isThere && <ForeignPage address={url} title={title} allow="pointer-lock" onLoad={check} />}
    </div>
  )
}

/** An address may be a script, too. */
const findPage = async (url: string) =>
  (/^https?:/i.test(url) && (await request(url, { deadline: 5000 })).ok) || undefined
