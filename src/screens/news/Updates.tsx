import { useTranslation, withCount } from '../../i18n/i18n.ts'
import { push } from '../../shell/navigation.ts'
import { SettingsHeader } from '../../ui/header/SettingsHeader.tsx'
import { Loader } from '../../ui/Loader.tsx'
import { RowList } from '../../ui/lists/RowList.tsx'
import { useSelection } from '../../ui/lists/useSelection.ts'
import { EmptyPage } from '../../ui/page/EmptyPage.tsx'
import { SettingsFooter } from '../../ui/page/SettingsFooter.tsx'
import { useTapGuard } from '../../ui/touch/useTapGuard.ts'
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
