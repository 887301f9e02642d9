/*
 * Draws the games in overlapping rows on upright screens and one after another on the others.
 * `findRows` gives positions in the list, which `draw` turns into buttons, and a tap hands the
 * game's path and readable title to the caller.
 */
import { useState } from 'react'
import { fileAddress } from '../../platform/files.ts'
import { Icon } from '../../ui/Icon.tsx'
import { useLayoutVariant } from '../../ui/layout.ts'
import css from './GamePositioningButtons.module.css'
import { findRows } from './gamePlaces.ts'
import { type Game, parseName } from './games.ts'

type Props = { gamesArray: readonly Game[]; setShowGame: (path: string, title: string) => void }

/** One button for each game. */
export function GamePositioningButtons({ gamesArray, setShowGame }: Props) {
  // Games beyond the last place get no button: of 25, a tablet shows 23.
  const rows = findRows(useLayoutVariant(), gamesArray.length)
  const draw = (game: Game | undefined, position: number) =>
    game && <GameButton key={position} game={game} onPress={setShowGame} />
  if (!rows) return <div className={css.lines}>{gamesArray.map(draw)}</div>
  // The height is the last row's top plus 145: a full tablet needs 630 + 145 = 775.
  return (
    <div className={css.rows} style={{ height: (rows.at(-1)?.top ?? 0) + 145 }}>
      {rows.map(({ top, width, games }) => (
        <div key={top} className={css.row} style={{ top, width }}>
          {games.map((position) => draw(gamesArray[position], position))}
        </div>
      ))}
    </div>
  )
}

function GameButton({ game: { path, thumb, name }, onPress }: { game: Game; onPress: Props['setShowGame'] }) {
  // Without a `thumb` the icon shows from the start. A picture that fails is not tried again while
  // the button stays.
  const [broken, setBroken] = useState(!thumb)
  const title = parseName(name)
  return (
    <button type="button" className={css.game} onClick={() => onPress(path, title)}>
      <span className={css.picture}>
        {broken ? (
          <Icon name="game" size={48} />
        ) : (
          // Through the host: the box would be sent the booth's own cookie.
          <img src={fileAddress(thumb)} alt="" onError={() => setBroken(true)} />
        )}
      </span>
      <span className={css.title}>{title}</span>
    </button>
  )
}
