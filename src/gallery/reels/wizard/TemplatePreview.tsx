import { useState } from 'react'
import { Icon } from '../../../ui/Icon.tsx'
import { useInView } from '../../../ui/lists/useInView.ts'
import { Media } from '../../../ui/media/Media.tsx'
import { usePreview } from '../../../ui/picker/usePreview.ts'
import type { TemplateFormat } from '../records.ts'
import css from './TemplatePreview.module.css'

/** A look's film, which plays without its sound while more than an edge of it is in view, over its first picture. */
export function TemplatePreview({ path, format }: { path: string; format: TemplateFormat }) {
  const [place, isInView] = useInView({ edge: false })
  const [file] = useState({ path, name: path, modified: 0, longest: 800 })
  const still = usePreview(file)
  return (
    <div ref={place} className={`${css.preview} ${css[format]}`}>
      {still ? <img src={still} alt="" /> : <Icon name="play" size={32} />}
      {isInView && <Media address={path} />}
    </div>
  )
}
