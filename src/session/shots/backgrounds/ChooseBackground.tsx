/*
 * Ties the background choice to the session: a confirmed path goes into the answer, and closing
 * goes back.
 */
import { readPreferences } from '../../../core/preferences.ts'
import type { PageProps } from '../../stagePages.tsx'
import { useAbandoned } from '../../useAbandoned.ts'
import { countShotsDue } from '../stepAfterShot.ts'
import { BackgroundSelector } from './BackgroundSelector.tsx'

/** For the photo just taken, or once for all of them. */
export function ChooseBackground({ session, state, answer }: PageProps) {
  const { shots, layout, choices } = state
  // Appending keeps the paths in the order of the photos: after [a], choosing b answers [a, b].
  const choose = (path: string) => answer({ backgrounds: [...choices.backgrounds, path] })
  const hasAll = shots.length >= countShotsDue(session.sessionType, layout, readPreferences())
  // Once every shot is taken, abandoned guests get an empty path; before that the session goes
  // back.
  useAbandoned(session, () => (hasAll ? choose('') : session.onBack(true)))
  return <BackgroundSelector onConfirm={choose} onCancel={() => session.onBack(true)} photo={shots.at(-1)?.path} />
}
