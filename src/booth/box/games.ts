// The games of the mirror box. It lists them on a page of its own, where each is a link with a picture and a name.
import { after, ofDevice } from '../../core/clock.ts'
import { SOLVANE_GAMES_URL } from '../../core/constants.ts'
import { parseRecord } from '../../core/values/json.ts'
import { driveHiddenPage } from '../../platform/internet/hiddenPage.ts'
import { request } from '../../platform/internet/http.ts'

export type Game = { path: string; thumb: string; name: string }
type GamesPageMessage = { type: 'All files'; value: Game[] }

/** Runs in the box's page, which may write its list itself. A picture that never comes holds up no game. */
const readPage = `const read = () => {
  const value = [...document.querySelectorAll('div a')].map((link) => ({
    path: link.href,
    thumb: link.querySelector('img')?.src ?? '',
    name: link.querySelector('p')?.textContent ?? '',
  }))
  report(JSON.stringify({ type: 'All files', value }))
}
addEventListener('load', () => setTimeout(read, 500))
setTimeout(read, 5000)`

/** So long a box may take for its page. */
const PATIENCE = 10_000

/** The games in the page's order; none without a box that lists some. Ends early at the signal. */
export async function findGames(signal: AbortSignal): Promise<Game[]> {
  const page = await request(SOLVANE_GAMES_URL, { deadline: 2000 })
  if (!page.ok || signal.aborted) return []
  const end = new AbortController()
  const stop = () => end.abort()
  signal.addEventListener('abort', stop)
  const stopWaiting = after(ofDevice(PATIENCE), stop)
  let games: Game[] = []
  await driveHiddenPage(
    SOLVANE_GAMES_URL,
    readPage,
    (text) => {
      games = readGames(text)
      stop()
    },
    end.signal,
  )
  stopWaiting()
  signal.removeEventListener('abort', stop)
  return games
}

/** The page is the box's, and may say anything. Only web pages are games. */
function readGames(text: string): Game[] {
  const { value } = parseRecord<Partial<GamesPageMessage>>(text) ?? {}
  return (Array.isArray(value) ? value : []).filter((game) => /^https?:/i.test(game?.path))
}

/** How guests read a game's name. A third hyphen stays. */
export const parseName = (name: string) => name.replace('-', ' ').replace('-', ' ')
