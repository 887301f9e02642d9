/*
 * Connects the jukebox to the session: a picked path is answered as songJukebox, a surprise is
 * left to drawSong, and closing takes the session back.
 */
import { useState } from 'react'
import { VideoEffect } from '../../../core/media/videoEffects.ts'
import { readPreferences } from '../../../core/preferences.ts'
import type { PageProps } from '../../stagePages.tsx'
import { JukeboxOverlay } from './JukeboxOverlay.tsx'
import { drawSong, getSongs } from './songs.ts'

/** The guests choose the song of their clip. */
export function ChooseSong({ session, answer }: PageProps) {
  // Read once, as the overlay remembers its song by position in this list.
  const [songs] = useState(() => getSongs(readPreferences(), session.sessionType, VideoEffect.JUKEBOX))
  return (
    <JukeboxOverlay
      songs={songs}
      songPicked={(songJukebox) => answer({ songJukebox })}
      randomizeJukebox={() => answer(drawSong(session))}
      onClose={() => session.onBack(true)}
    />
  )
}
