/*
 * Plays the attract file that chooseAttract picks for the preferences and the layout, with sound,
 * and changes to the built-in video when that file turns out broken. It renders nothing without a
 * source or until findAttract has answered.
 */
import { useMemo, useState } from 'react'
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { isJSON } from '../../core/media/fileTypes.ts'
import { drawFile } from '../../core/media/ownFiles.ts'
import { useFromPreferences } from '../../core/preferences.ts'
import { useLayoutVariant } from '../../ui/layout.ts'
import { Media } from '../../ui/media/Media.tsx'
import { useBroken } from '../../ui/media/useBroken.ts'
import css from './AttractScreen.module.css'
import { builtInAttract, chooseAttract, findAttract, getAttractVideo } from './chooseAttract.ts'

/** Calls guests: the operator's file, the theme's animation or the built-in video, over all that its parent shows. */
export function AttractScreen() {
  const landscape = useLayoutVariant().includes('landscape')
  const { source, ground } = useFromPreferences((preferences) => chooseAttract(preferences, landscape))
  // Drawn again only when the source changes, so the renders caused by the states below keep the
  // same file.
  const wanted = useMemo(() => drawFile(source), [source])
  const found = useAnswer(findAttract, wanted)
  const [broken, setBroken] = useBroken()
  // Holds the address that is ready, not a flag, so changing to another address makes data-ready
  // false at once.
  const [ready, setReady] = useState<string>()

  if (!source || !found) return null
  const address = found === builtInAttract || found === broken ? getAttractVideo(landscape) : found
  return (
    <div className={css.attract} data-ground={ground} data-ready={ready === address}>
      <Media
        key={address}
        address={address}
        // A mirror's themes only know displays that stand.
        resizeMode={ground === 'black' && isJSON(address) ? 'contain' : 'cover'}
        sound
        onReady={() => setReady(address)}
        onBroken={() => setBroken(found)}
      />
    </div>
  )
}
