import { useInView } from '../../ui/lists/useInView.ts'
import { BrokenFile } from '../../ui/media/film/BrokenFile.tsx'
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
        <BrokenFile />
      ) : (
        isInView && <Media address={path} resizeMode="contain" onBroken={() => setBroken(path)} />
      )}
    </div>
  )
}
