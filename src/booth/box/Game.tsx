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
  const { answer: isThere, failed } = useFromBox(() => findPage(url))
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
      {isThere ? (
        <ForeignPage address={url} title={gameTitle} allow="pointer-lock" />
      ) : failed ? (
        <p className={css.problem}>{t('ERROR_GENERIC')}</p>
      ) : (
        <Loader />
      )}
    </main>
  )
}

/** A frame would show the browser's own page about a box that is gone, and run an address that is a script. */
const findPage = async (url: string) =>
  (/^https?:/i.test(url) && (await request(url, { deadline: 5000 })).ok) || undefined
