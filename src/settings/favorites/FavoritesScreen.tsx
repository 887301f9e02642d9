/*
 * Lists the favourites by their order. Without an `edit` a tap opens the page; with one, the rows
 * change a draft of the list. The sheet behind "More" starts that draft from the sorted
 * favourites, either to tap stars or to drag rows. "Done" writes the draft to the preferences,
 * from which the list is read again, and closing throws it away.
 */
import { useState } from 'react'
import { updatePreferences, usePreference } from '../../core/preferences.ts'
import type { FavoriteMenuItem } from '../../core/records.ts'
import { toggleByKey } from '../../core/values/toggleByKey.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { showBanner } from '../../shell/banner.ts'
import { SettingsHeader } from '../../ui/header/SettingsHeader.tsx'
import { FlatListItem } from '../../ui/lists/FlatListItem.tsx'
import { EmptyPage } from '../../ui/page/EmptyPage.tsx'
import { PageFooter } from '../../ui/page/PageFooter.tsx'
import layout from '../../ui/page/ScrollingPage.module.css'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { useOpenPage } from '../useOpenPage.ts'
import { numberFavorites, sortFavorites } from './editFavorites.ts'
import { FavoriteRow, StarredRow } from './FavoriteRow.tsx'
import { SortableRows } from './SortableRows.tsx'

/** `favorites` is what "Done" will store: those that keep their star, or all of them in their new sequence. */
type Edit = { mode: 'manage' | 'reorder'; favorites: readonly FavoriteMenuItem[] }

/** The settings pages that the operator has marked with a star. */
export function FavoritesScreen() {
  const { t } = useTranslation()
  const openPage = useOpenPage()
  // The stored sequence may differ from the order, and the numbers may have gaps, such as 2, 5 and
  // 9.
  const favorites = sortFavorites(usePreference('favoriteMenuItems') ?? [])
  const [optionsOpen, setOptionsOpen] = useState(false)
  const [edit, setEdit] = useState<Edit>()
  const reordering = edit?.mode === 'reorder'

  const openFavorite = ({ key, title, section }: FavoriteMenuItem) =>
    openPage(key, { pageTitle: title, pageSection: section, fromFavoriteSettings: true })

  function onSave({ mode, favorites }: Edit) {
    // Reordering numbers the draft anew from 0 by position. Managing keeps the old numbers: when 5
    // is taken from 2, 5 and 9, then 2 and 9 remain. Sorting there puts a star that was taken away
    // and given back into its old place, wherever it sits in the draft.
    updatePreferences({ favoriteMenuItems: mode === 'reorder' ? numberFavorites(favorites) : sortFavorites(favorites) })
    setEdit(undefined)
    showBanner('SETTINGS_FAVORITES_SAVED', 'success')
  }

  // While stars are managed, the rows come from the stored favourites and only their stars from
  // the draft. A row that loses its star thus stays where it is until "Done", and can be tapped
  // again.
  return (
    <main className={layout.page}>
      <SettingsHeader
        title={t(reordering ? 'SETTINGS_FAVORITES_REODER' : 'SETTINGS_FAVORITE')}
        subtitle={t('MENU_SETTINGS')}
        enableMenu={!edit}
        enableMore={!edit && favorites.length > 0}
        onMore={() => setOptionsOpen(true)}
        enableClose={!!edit}
        onClose={() => setEdit(undefined)}
      />
      <div className={`${layout.body} ${layout.outside}`}>
        {!favorites.length && <EmptyPage icon="favorite">{t('SETTINGS_FAVORITES_EMPTY')}</EmptyPage>}
        {reordering ? (
          <SortableRows favorites={edit.favorites} onSort={(favorites) => setEdit({ ...edit, favorites })} />
        ) : (
          favorites.map((favorite) => (
            <FlatListItem key={favorite.key}>
              {edit ? (
                <StarredRow
                  favorite={favorite}
                  starred={edit.favorites.some(({ key }) => key === favorite.key)}
                  onPress={() => setEdit({ ...edit, favorites: toggleByKey(edit.favorites, favorite) })}
                />
              ) : (
                <FavoriteRow favorite={favorite} onPress={() => openFavorite(favorite)} />
              )}
            </FlatListItem>
          ))
        )}
      </div>
      {edit && <PageFooter text={t('BTN_DONE')} onPress={() => onSave(edit)} />}
      <SettingsBottomSheet
        iconList
        title={t('SETTINGS_FAVORITE')}
        show={optionsOpen}
        onClose={() => setOptionsOpen(false)}
        options={[
          { title: t('SETTINGS_FAVORITES_MANAGE'), icon: 'manage' },
          ...(favorites.length > 1 ? [{ title: t('SETTINGS_FAVORITES_REODER'), icon: 'reorder' as const }] : []),
        ]}
        onConfirm={(title) => {
          setOptionsOpen(false)
          // The sheet answers with the title of the chosen option, so it is compared with the same
          // translated text that the option was given. Any other title means managing.
          setEdit({ mode: title === t('SETTINGS_FAVORITES_REODER') ? 'reorder' : 'manage', favorites })
        }}
      />
    </main>
  )
}
