import { useState } from 'react'
import { removeTemplates } from '../../event/files/liveOverlays.ts'
import { useTranslation, withCount } from '../../i18n/i18n.ts'
import type { PageProps } from '../../settings/registry.ts'
import { useLayoutVariant } from '../../ui/layout.ts'
import { RemovalPage } from '../../ui/removal/RemovalPage.tsx'
import { DetailsSheet } from './DetailsSheet.tsx'
import { families } from './families.ts'
import { getIcon, OverlayTile } from './OverlayTile.tsx'
import { type OverlayItem, useOverlays } from './useOverlays.ts'

/** The event's templates for photos or for videos, to look at their layers and to remove them. */
export function ManageCustomOverlays({ pageKey }: PageProps) {
  const { t } = useTranslation()
  const type = pageKey === 'SETTINGS_VIDEO_OVERLAYS_MANAGE' ? 'video' : 'photo'
  const { cards, details, refresh } = useOverlays(type)
  const [opened, setOpened] = useState<OverlayItem>()

  async function remove(files: readonly OverlayItem[]) {
    await removeTemplates(files.map(({ path }) => path))
    refresh()
  }

  function getTap(file: OverlayItem) {
    const detail = details?.get(file.path)
    return detail && getIcon(detail) ? () => setOpened(file) : undefined
  }

  return (
    <>
      <RemovalPage
        title={t(type === 'video' ? 'SETTINGS_VIDEO_OVERLAYS_MANAGE' : 'SETTINGS_PHOTO_OVERLAYS_MANAGE')}
        subtitle={t(families[type].subtitle)}
        removalTitle={t('SETTINGS_PHOTO_OVERLAYS_SELECT_REMOVE')}
        groups={cards?.map(({ title, ...card }) => ({ ...card, title: withCount(t(title), card.items.length) }))}
        columns={useLayoutVariant() === 'portrait' ? 2 : 4}
        drawItem={(file) => <OverlayTile file={file} detail={details?.get(file.path)} />}
        getTap={getTap}
        question={{ title: t('SETTINGS_AI_DELETE_TITLE'), value: t('SETTINGS_AI_DELETE_SCENE') }}
        onRemove={remove}
        success="SETTINGS_CUSTOM_AI_SCENE_REMOVED"
      />
      <DetailsSheet file={opened} detail={opened && details?.get(opened.path)} onClose={() => setOpened(undefined)} />
    </>
  )
}
