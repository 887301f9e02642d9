import { push } from '../../app/navigation.ts'
import { useTranslation, withCount } from '../../i18n/i18n.ts'
import { EmptyPage } from '../../ui/EmptyPage.tsx'
import { Loader } from '../../ui/Loader.tsx'
import { RowList } from '../../ui/RowList.tsx'
import { SettingsFooter } from '../../ui/SettingsFooter.tsx'
import { SettingsHeader } from '../../ui/SettingsHeader.tsx'
import { useSelection } from '../../ui/useSelection.ts'
import { useTapGuard } from '../../ui/useTapGuard.ts'
import css from './news.module.css'
import { markAsRead, useReadMarks } from './readMarks.ts'
import { UpdateRow } from './UpdateRow.tsx'
import { useNews } from './useNews.ts'

/** What the backend tells operators. They read it, or mark some of it as read. */
export function Updates() {
  const { t } = useTranslation()
  const { news, loading } = useNews()
  const isRead = useReadMarks()
  const selection = useSelection(news)
  const { selected } = selection
  const guard = useTapGuard(1000)

  function confirmMarks() {
    markAsRead(selected ?? [])
    selection.end()
  }

  return (
    <main className={css.page}>
      <SettingsHeader
        title={t(selected ? 'MARK_TO_READ' : 'MENU_UPDATES')}
        enableBack
        enableSeen={!selected && news.length > 0}
        onSeenPress={selection.begin}
        enableClose={!!selected}
        onClose={selection.end}
        enableSelectAll={!!selected}
        allSelected={selection.allSelected}
        onConfirm={selection.toggleAll}
      />
      {news.length > 0 ? (
        <RowList
          rows={news}
          rowHeight={102}
          drawRow={(item) => (
            <UpdateRow
              item={item}
              isRead={isRead(item)}
              isLast={item === news.at(-1)}
              selected={selected && selection.isSelected(item)}
              onPress={() => (selected ? selection.toggle(item) : guard(() => push('UpdateDetail', { item })))}
            />
          )}
        />
      ) : (
        <div className={css.middle}>
          {loading ? (
            <Loader />
          ) : (
            <EmptyPage icon="news" title={t('MENU_NO_UPDATES')}>
              {t('MENU_NO_UPDATES_DESCRIPTION')}
            </EmptyPage>
          )}
        </div>
      )}
      {selected && (
        <div className={css.footer}>
          <SettingsFooter
            topButtonText={selected.length ? withCount(t('MARK_TO_READ'), selected.length) : t('MARK_TO_READ')}
            topButtonDisabled={!selected.length}
            topButtonPress={confirmMarks}
          />
        </div>
      )}
    </main>
  )
}
