import { useMemo } from 'react'
import { builtInBackground, findBackground } from '../../branding/backgrounds/chooseBackground.ts'
import { isVideo } from '../../core/media/fileTypes.ts'
import { drawFile } from '../../core/media/ownFiles.ts'
import { useFromPreferences } from '../../core/preferences.ts'
import { useAnswer } from '../../core/useAnswer.ts'
import { Media } from '../../ui/media/Media.tsx'
import { TurnedBox, useTelevisionSize } from '../window/TurnedBox.tsx'
import css from './Background.module.css'
import { BlurredPicture } from './BlurredPicture.tsx'
import { chooseTvBackground } from './chooseTvBackground.ts'

/** What lies behind everything else on the television. `calls` while guests are called. */
export function Background({ calls }: { calls: boolean }) {
  const { width, height } = useTelevisionSize()
  const { files, look } = useFromPreferences((now) => chooseTvBackground(now, calls, height > width))
  const file = useAnswer(
    findFile,
    useMemo(() => drawFile([...files]) ?? '', [files]),
  )
  if (!file) return null
  const isStill = !isVideo(file) && !file.includes('json')
  return (
    <TurnedBox>
      <div className={css.background} data-look={look}>
        {look === 'blurred' && isStill ? <BlurredPicture address={file} /> : <Media address={file} />}
      </div>
    </TurnedBox>
  )
}

/** Empty when it is missing: the ground shows then. */
async function findFile(wanted: string) {
  const found = wanted && (await findBackground(wanted))
  return found === builtInBackground ? '' : found
}
