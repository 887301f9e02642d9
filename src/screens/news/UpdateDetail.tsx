import { useEffect } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import type { Routes } from '../../shell/screens.ts'
import { SettingsHeader } from '../../ui/header/SettingsHeader.tsx'
import { SafeHtml } from '../../ui/SafeHtml.tsx'
import { writeDay } from './dates.ts'
import css from './news.module.css'
import { markAsRead } from './readMarks.ts'

/** One of the news. Whoever opens it has read it. */
export function UpdateDetail({ item }: Routes['UpdateDetail']) {
  const { t } = useTranslation()
  useEffect(() => markAsRead([item]), [item])
  return (
    <main className={`${css.page} ${css.reading}`}>
      <SettingsHeader title={item.title} subtitle={t('MENU_UPDATES')} enableBack />
      <article className={css.article}>
        <small>{writeDay(item.creation_date)}</small>
        <h2>{item.title}</h2>
        <SafeHtml html={item.message} />
      </article>
    </main>
  )
}
