/*
 * Shows the box's games as tiles, a loader before the first answer, and a problem text when there
 * are none. `useFromBox` goes on asking after a failure, so the tiles can replace that text
 * without a tap. A tapped tile passes its address and title on to the `Game` screen.
 */
import { useTranslation } from '../../i18n/i18n.ts'
import { goBack, navigate, useIsFocused } from '../../shell/navigation.ts'
import { Icon } from '../../ui/Icon.tsx'
import { Loader } from '../../ui/Loader.tsx'
import { ABANDONED, useIdle } from '../../ui/touch/useIdle.ts'
import { useTapGuard } from '../../ui/touch/useTapGuard.ts'
import css from './GameCenter.module.css'
import { GamePositioningButtons } from './GamePositioningButtons.tsx'
import { findGames } from './games.ts'
import { useFromBox } from './useFromBox.ts'

/** The games that the mirror box offers. */
export function GameCenter() {
  const { t } = useTranslation()
  // Tiles and back button share this one guard.
  const guard = useTapGuard(1000)
  const { answer: games, failed } = useFromBox(findSomeGames)
  // It stays beneath a game.
  useIdle(useIsFocused(), ABANDONED, goBack)

  return (
    <main className={css.page}>
      <h1>{t('GAME_CENTER')}</h1>
      <div className={css.games}>
        {games ? (
          <GamePositioningButtons
            gamesArray={games}
            setShowGame={(url, gameTitle) => guard(() => navigate('Game', { url, gameTitle }))}
          />
        ) : failed ? (
          <p className={css.problem}>{t('ERROR_GENERIC')}</p>
        ) : (
          <Loader />
        )}
      </div>
      <footer>
        <button type="button" className={css.back} onClick={() => guard(goBack)}>
          <Icon name="arrow" size={56} />
          {t('GAME_CENTER_BACK_BUTTON')}
        </button>
      </footer>
    </main>
  )
}

/** A box without games is as good as none. */
async function findSomeGames(signal: AbortSignal) {
  // Undefined is what `useFromBox` takes for no answer. An empty list passed on as it is would end
  // the asking and leave a page without tiles or problem text.
  const games = await findGames(signal)
  return games.length ? games : undefined
}
