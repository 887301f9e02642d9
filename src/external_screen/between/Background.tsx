import { builtInBackground, findBackground } from '../../branding/backgrounds/chooseBackground.ts'
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { isJSON, isVideo } from '../../core/media/fileTypes.ts'
import { drawFile } from '../../core/media/ownFiles.ts'
import { useFromPreferences } from '../../core/preferences.ts'
import { decodePicture } from '../../ui/media/atHand.ts'
import { BlurredPicture } from '../../ui/media/BlurredPicture.tsx'
import { Media } from '../../ui/media/Media.tsx'
import { TurnedBox, useTelevisionSize } from '../window/TurnedBox.tsx'
import css from './Background.module.css'
import { chooseTvBackground, type TvBackground } from './chooseTvBackground.ts'

type Found = { file: string; look: TvBackground['look'] }

/** The next view begins with it, so the television doesn't go dark in between. */
let latest: Found | undefined

/** What lies behind everything else on the television. `calls` while guests are called. */
export function Background({ calls }: { calls: boolean }) {
  const { width, height } = useTelevisionSize()
  const wanted = useFromPreferences((now) => chooseTvBackground(now, calls, height > width))
  const found = useAnswer(findBackgroundFile, wanted) ?? latest
  if (!found?.file) return null
  const { file, look } = found
  return (
    <TurnedBox>
      <div className={css.background} data-look={look}>
        {look === 'blurred' && isStill(file) ? (
          <BlurredPicture address={file} width={width} height={height} className={css.blurred} />
        ) : (
          <Media address={file} />
        )}
      </div>
    </TurnedBox>
  )
}

const isStill = (file: string) => !isVideo(file) && !isJSON(file)

/** Empty when it is missing: the ground shows then. Until a picture can be drawn, the television keeps the one before. */
async function findBackgroundFile({ files, look }: TvBackground): Promise<Found> {
  const wanted = drawFile([...files])
  const found = wanted && (await findBackground(wanted))
  const file = found && found !== builtInBackground ? found : ''
  if (file && isStill(file)) await decodePicture(file)
  latest = { file, look }
  return latest
}
