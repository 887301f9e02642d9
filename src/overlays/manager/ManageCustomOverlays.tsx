/*
 * Draws one removal page for two page keys: the key picks the photo or the video table, and the
 * table supplies the tabs, their titles and the place of each tab's list. The files of each list
 * become items, grouped by tab. Details of the designs are read separately and looked up by an
 * item's path, so tiles can be drawn before anything is known of their layers. Removing files ends
 * with a refresh, which brings the lists up to date.
 */
import { useMemo, useState } from 'react'
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { removeTemplates } from '../../event/files/liveOverlays.ts'
import { useTranslation, withCount } from '../../i18n/i18n.ts'
import type { PageProps } from '../../settings/registry.ts'
import { useLayoutVariant } from '../../ui/layout.ts'
import { RemovalPage } from '../../ui/removal/RemovalPage.tsx'
import { photoOverlays, videoOverlays } from '../tables.ts'
import { useOverlayLists } from '../useOverlayLists.ts'
import { DetailsSheet } from './DetailsSheet.tsx'
import { getIcon, type OverlayItem, OverlayTile, toItem } from './OverlayTile.tsx'
import { getOverlayDetails } from './overlayDetails.ts'

/** The event's templates for photos or for videos, to look at their layers and to remove them. */
export function ManageCustomOverlays({ pageKey }: PageProps) {
  const { t } = useTranslation()
  const isVideo = pageKey === videoOverlays.manager
  const table = isVideo ? videoOverlays : photoOverlays
  const { designs, lists, refresh } = useOverlayLists(table)
  // Undefined until the lists are there, so that the page gets no groups instead of empty ones.
  // `place` picks the list, not the tab's position: the first video tab, slomo, has place 1.
  const items = useMemo(
    () => lists && table.tabs.map(({ type, place }) => lists[place]?.map((file) => toItem(type, file))),
    [lists, table],
  )
  // Looking through pictures takes a while, in which nothing else would be read.
  const details = useAnswer(getOverlayDetails, lists && designs, !isVideo)
  const [opened, setOpened] = useState<OverlayItem>()

  // `items` already follows the order of the tabs, so here the tab's own index finds its list.
  const groups = table.tabs.map(({ type, label, title = label }, tab) => {
    const own = items?.[tab]
    return { key: type, title: withCount(t(title), own?.length), items: own ?? [] }
  })

  // A selection may mix types, and `removeTemplates` takes one type for its paths, so each file
  // gets its own call. The lists are read again after the last one is done.
  async function remove(files: readonly OverlayItem[]) {
    await Promise.all(files.map(({ type, path }) => removeTemplates([path], type)))
    refresh()
  }

  // Without a layer to show there is nothing to open. Videos get neither layer from
  // `getOverlayDetails`, so their tiles don't react to a tap.
  function getTap(file: OverlayItem) {
    const detail = details?.get(file.path)
    return detail && getIcon(detail) ? () => setOpened(file) : undefined
  }

  return (
    <>
      <RemovalPage
        title={t(table.manager)}
        subtitle={t(isVideo ? 'MENU_OPTION_VIDEO' : 'MENU_OPTION_PHOTO')}
        removalTitle={t('SETTINGS_PHOTO_OVERLAYS_SELECT_REMOVE')}
        groups={items && groups}
        columns={useLayoutVariant() === 'portrait' ? 2 : 4}
        drawItem={(file) => <OverlayTile file={file} detail={details?.get(file.path)} />}
        getTap={getTap}
        enableSelectAll
        question={{ title: t('SETTINGS_AI_DELETE_TITLE'), value: t('SETTINGS_AI_DELETE_SCENE') }}
        onRemove={remove}
        success="SETTINGS_CUSTOM_AI_SCENE_REMOVED"
      />
      <DetailsSheet file={opened} detail={opened && details?.get(opened.path)} onClose={() => setOpened(undefined)} />
    </>
  )
}
