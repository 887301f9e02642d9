import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { isVideo } from '../../core/media/fileTypes.ts'
import { Loader } from '../../ui/Loader.tsx'
import { useInView } from '../../ui/lists/useInView.ts'
import { BrokenFile } from '../../ui/media/film/BrokenFile.tsx'
import { copyFilm, findCopy } from '../../ui/media/filmCopies.ts'
import { Media } from '../../ui/media/Media.tsx'
import { useBroken } from '../../ui/media/useBroken.ts'
import css from './AnimationPreview.module.css'

/** Plays a file without its sound while somebody sees it. Out of view there is nothing that a film could cost. */
export function AnimationPreview({ path }: { path: string }) {
  const [place, isInView] = useInView({ edge: false })
  const [broken, setBroken] = useBroken()
  return (
    <div ref={place} className={css.preview}>
      {broken === path ? (
        <Unplayable path={path} />
      ) : (
        isInView && <Media address={path} resizeMode="contain" onBroken={() => setBroken(path)} />
      )}
    </div>
  )
}

/** A film of a phone plays as soon as it has a copy, which may take a minute. */
function Unplayable({ path }: { path: string }) {
  return useAnswer(awaitCopy, path) === false ? <BrokenFile /> : <Loader big />
}

/** Answers false for what won't ever play. */
const awaitCopy = async (path: string) => isVideo(path) && !(await findCopy(path)) && !!(await copyFilm(path))
