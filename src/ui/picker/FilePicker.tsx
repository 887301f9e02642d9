import { useState } from 'react'
import { useTranslation, withCount } from '../../i18n/i18n.ts'
import type { FileEntry } from '../../platform/files.ts'
import { showBanner } from '../../shell/banner.ts'
import type { Routes } from '../../shell/screens.ts'
import { SettingsHeader } from '../header/SettingsHeader.tsx'
import { Loader } from '../Loader.tsx'
import { inRows } from '../lists/inRows.ts'
import { RowList } from '../lists/RowList.tsx'
import { TileRow } from '../lists/TileRow.tsx'
import { EmptyPage } from '../page/EmptyPage.tsx'
import { SettingsFooter } from '../page/SettingsFooter.tsx'
import { SettingsBottomSheet } from '../sheet/SettingsBottomSheet.tsx'
import { ABANDONED, useIdle } from '../touch/useIdle.ts'
import { useTapGuard } from '../touch/useTapGuard.ts'
import { useScreenSize } from '../useScreenSize.ts'
import css from './FilePicker.module.css'
import { FileTile } from './FileTile.tsx'
import { useCopies } from './useCopies.ts'
import { isIn, useFolders } from './useFolders.ts'

/** About as wide as a tile is, in points. */
const TILE = 200

/** Shows the files of sticks and of the user's own folders, the newest first, and hands over copies of the chosen ones. */
export function FilePicker({ types, several, sticksOnly, onPick }: Routes['FilePicker']) {
  const { t } = useTranslation()
  const { folder, entries, open, goUp } = useFolders(types, sticksOnly)
  const [chosen, setChosen] = useState<readonly FileEntry[]>([])
  const { percent, copy, cancel } = useCopies()
  const guard = useTapGuard(300)
  useIdle(percent === undefined, ABANDONED, () => onPick([]))

  async function take(files: readonly FileEntry[]) {
    const copies = await copy(files)
    if (copies === 'cancelled') return
    if (copies) return onPick(copies)
    setChosen([])
    showBanner('PICK_FILES_FAILED')
  }

  const toggle = (file: FileEntry) =>
    setChosen(isIn(chosen, file) ? chosen.filter(({ path }) => path !== file.path) : [...chosen, file])

  /** The second tap of a double one would choose what lies in the folder that the first has opened. */
  function press(entry: FileEntry) {
    if (several && !entry.isFolder) guard(() => toggle(entry), 0)
    else guard(() => (entry.isFolder ? open(entry) : take([entry])))
  }

  const columns = Math.max(2, Math.floor(useScreenSize().width / TILE))
  return (
    <main className={css.page}>
      <SettingsHeader
        title={folder?.name ?? t('SETTINGS_FILEUPLOADER_PLACEHOLDER')}
        enableClose
        closeArrow={!!folder}
        onClose={folder ? goUp : () => onPick([])}
      />
      {entries?.length === 0 && <EmptyPage icon="folder">{t('PICK_FILES_EMPTY')}</EmptyPage>}
      {!!entries?.length && (
        <RowList
          key={folder?.path}
          disableAnimation
          rows={inRows(entries, columns).map((entries, key) => ({ key, entries }))}
          rowHeight={TILE}
          endSpace={several ? 100 : 0}
          drawRow={(row) => (
            <TileRow columns={columns}>
              {row.entries.map((entry) => (
                <FileTile
                  key={entry.path}
                  entry={entry}
                  chosen={several && !entry.isFolder ? isIn(chosen, entry) : undefined}
                  onPress={() => press(entry)}
                />
              ))}
            </TileRow>
          )}
        />
      )}
      {!entries && (
        <output className={css.loader}>
          <Loader big />
        </output>
      )}
      {several && (
        <SettingsFooter
          bottomButtonText={withCount(t('BTN_SELECT'), chosen.length)}
          bottomButtonDisabled={chosen.length === 0}
          bottomButtonPress={() => take(chosen)}
        />
      )}
      <SettingsBottomSheet
        loader
        show={percent !== undefined}
        title={`${t('PICK_FILES_COPYING')}... ${percent} %`}
        onClose={cancel}
      />
    </main>
  )
}
