/*
 * Fetches the reels that the backend has finished, then reads the device's folder and shows it as
 * rows of tiles. The list stays undefined while this runs, which keeps the loader sheet up; an
 * empty list brings the notice instead. A press on a tile opens the sharing page with the whole
 * list, so that the operator can go on from one reel to the next.
 */
import { useMemo, useState } from 'react'
import { sleep } from '../../core/clock.ts'
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { MMKV_PENDING_MIRTELO } from '../../core/storageKeys.ts'
import { useText } from '../../core/store.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import type { PageProps } from '../../settings/registry.ts'
import { push } from '../../shell/navigation.ts'
import { SettingsHeader } from '../../ui/header/SettingsHeader.tsx'
import { useLayoutVariant } from '../../ui/layout.ts'
import { inRows } from '../../ui/lists/inRows.ts'
import { RowList } from '../../ui/lists/RowList.tsx'
import { TileRow } from '../../ui/lists/TileRow.tsx'
import { EmptyPage } from '../../ui/page/EmptyPage.tsx'
import layout from '../../ui/page/ScrollingPage.module.css'
import { LoaderSheet } from '../../ui/sheet/LoaderSheet.tsx'
import { useTapGuard } from '../../ui/touch/useTapGuard.ts'
import { ReelTile } from './ReelTile.tsx'
import { downloadMirteloFiles, readMirteloGallery } from './reels.ts'

/** A notice that goes sooner only flickers. */
const SHORTEST = 500

/** The event's finished show reels. What the backend has made since the last visit comes first. */
export function ManageMirteloGallery({ enableBack }: PageProps) {
  const { t } = useTranslation()
  // Undefined until the first reel is dealt with, and for good when the backend lists none. The
  // sheet then shows its general text without numbers.
  const [progress, setProgress] = useState<string>()
  // Once an ordered one is finished, the operator is told to look for it here.
  const ordered = useText(MMKV_PENDING_MIRTELO)
  // The function ignores its argument. It is passed so that a change in the pending orders runs
  // the function again.
  const reels = useAnswer(async (_ordered?: string) => {
    // Both run side by side: a download of 200 ms is stretched to 500, one of 3 seconds gets no
    // longer. Reels already here are shown even when the backend gives no list, since the folder
    // is read in either case.
    await Promise.all([downloadMirteloFiles((done, total) => setProgress(`${done}/${total}`)), sleep(SHORTEST)])
    return (await readMirteloGallery()).map(({ path }, index) => ({ path, key: index + 1 }))
  }, ordered)
  const columns = useLayoutVariant().endsWith('landscape') ? 4 : 2
  // Each step of the progress draws the page again; the memo keeps the rows the same meanwhile.
  const rows = useMemo(() => inRows(reels ?? [], columns).map((items, key) => ({ key, items })), [reels, columns])
  const guard = useTapGuard(1000)
  const open = (mediaPath: string) =>
    guard(() => push('SharingPage', { mediaPath, listFiles: reels, mirteloItem: true }))

  return (
    <main className={`${layout.page} ${layout.outside}`}>
      <SettingsHeader title={t('SETTINGS_MIRTELO_MANAGE')} subtitle={t('SETTINGS_TOOLS')} enableBack={enableBack} />
      {reels?.length === 0 && <EmptyPage icon="video">{t('SETTINGS_MIRTELO_NO_REELS')}</EmptyPage>}
      {rows.length > 0 && (
        <RowList
          rows={rows}
          rowHeight={300}
          drawRow={({ items }) => (
            <TileRow columns={columns}>
              {items.map(({ key, path }) => (
                <ReelTile key={key} path={path} onPress={() => open(path)} />
              ))}
            </TileRow>
          )}
        />
      )}
      <LoaderSheet
        // It may take minutes, and goes on without this page.
        modeless
        title={
          progress
            ? `${t('SETTINGS_MIRTELO_DOWNLOADING_REELS')} (${progress})`
            : `${t('SETTINGS_MIRTELO_LOADING_REELS')}...`
        }
        show={!reels}
      />
    </main>
  )
}
