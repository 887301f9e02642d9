import { useState } from 'react'
import type { WorkflowStyle } from '../../core/records.ts'
import { capitalize } from '../../core/values/texts.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { fileAddress } from '../../platform/files.ts'
import { Icon } from '../../ui/Icon.tsx'
import css from './DetailsFilter.module.css'

/** What the operator wrote to a filter or a composition, and its pictures one by one. */
export function DetailsFilter({ filter: { title, prompt, preview, compositions } }: { filter: WorkflowStyle }) {
  const { t } = useTranslation()
  const [index, setIndex] = useState(0)
  const pictures = compositions ?? [preview]
  const step = (by: number) => setIndex((index + by + pictures.length) % pictures.length)
  const arrow = (name: string, by: number) => (
    <button type="button" aria-label={name} onClick={() => step(by)}>
      <Icon name="arrow" />
    </button>
  )
  return (
    <div className={css.details}>
      <dl>
        {title && (
          <>
            <dt>{t('SETTINGS_AI_TITLE')}</dt>
            <dd>{title}</dd>
          </>
        )}
        {prompt && (
          <>
            <dt>{t('SETTINGS_AI_PROMPT')}</dt>
            <dd>{prompt}</dd>
          </>
        )}
      </dl>
      <figure>
        {pictures.length > 1 && (
          <figcaption>
            {capitalize(t('IMAGE'))} ({index + 1}/{pictures.length})
          </figcaption>
        )}
        <img src={fileAddress(pictures[index] ?? '')} alt="" />
        {pictures.length > 1 && (
          <>
            {arrow(t('LABEL_PREVIOUS'), -1)}
            {arrow(t('LABEL_NEXT'), 1)}
          </>
        )}
      </figure>
    </div>
  )
}
