import { useState } from 'react'
import type { ExperienceItem } from '../../../core/records.ts'
import { fileAddress } from '../../../platform/files.ts'
import css from './ExperienceTile.module.css'

type Props = { item: ExperienceItem; openDetailPage: () => void }

export function ExperienceTile({ item: { name, thumbNail, titleImage, gamePath }, openDetailPage }: Props) {
  return (
    <button type="button" aria-label={name} className={css.tile} onClick={openDetailPage}>
      {/* The pictures of games are gone with the box. */}
      <Picture path={thumbNail} className={css.picture} otherwise={name} />
      {!gamePath && <Picture path={titleImage} className={css.title} />}
    </button>
  )
}

function Picture({ path, className, otherwise }: { path: string; className?: string; otherwise?: string }) {
  const [missing, setMissing] = useState<string>()
  if (missing === path) return otherwise
  return <img src={fileAddress(path)} alt="" className={className} onError={() => setMissing(path)} />
}
