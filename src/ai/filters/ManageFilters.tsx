import { useState } from 'react'
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { AICategory } from '../../core/internet/aiService.ts'
import { type Preferences, readPreferences, usePreferences } from '../../core/preferences.ts'
import type { WorkflowStyle } from '../../core/records.ts'
import { deleteAssets } from '../../event/uploads/fileSettings.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import type { PageProps } from '../../settings/registry.ts'
import { useLayoutVariant } from '../../ui/layout.ts'
import { EmptyPage } from '../../ui/page/EmptyPage.tsx'
import { RemovalPage } from '../../ui/removal/RemovalPage.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { OwnPicture } from '../OwnPicture.tsx'
import { listOwnStyles, ownGroups } from '../ownStyles.ts'
import { getCustomFilters } from '../workflows.ts'
import { DetailsFilter } from './DetailsFilter.tsx'
import { removeFilters } from './removeFilters.ts'

/** The event's own filters, compositions, clothes and backgrounds, to look at and to remove. */
export function ManageFilters({ pageTitle = '', pageSubtitle }: PageProps) {
  const { t } = useTranslation()
  const items = useAnswer(listItems, usePreferences().preferences)
  const [opened, setOpened] = useState<WorkflowStyle>()
  const close = () => setOpened(undefined)

  const count = ({ length }: readonly string[]) => `${length} ${t(length === 1 ? 'IMAGE' : 'IMAGES')}`
  return (
    <>
      <RemovalPage
        title={pageTitle}
        subtitle={pageSubtitle}
        removalTitle={t('SETTINGS_REMOVE_SELECTED_TITLE')}
        groups={items && [{ key: 'styles', items }]}
        empty={<EmptyPage icon="ai">{t('AI_SELECTOR_EMPTY')}</EmptyPage>}
        whenEmpty="leaves"
        columns={useLayoutVariant().endsWith('landscape') ? 4 : 3}
        drawItem={({ kind, style: { preview, compositions, mask } }) => (
          <OwnPicture address={preview} kind={t(kind)} count={compositions && count(compositions)} mask={mask} />
        )}
        getTap={({ style }) => (isDescribed(style) ? () => setOpened(style) : undefined)}
        question={{ title: t('SETTINGS_REMOVE_SELECTED'), value: t('SETTINGS_REMOVE_SELECTED_CONFIRM') }}
        onRemove={remove}
        success="SETTINGS_REMOVED_SELECTED"
      />
      <SettingsBottomSheet
        infoWindow
        show={!!opened}
        title={t(opened?.category === AICategory.COMPOSITION ? 'SETTINGS_AI_COMPOSITION' : 'PHOTO_EFFECT_CUSTOM')}
        infoComponent={opened && <DetailsFilter key={opened.preview} filter={opened} />}
        infoButtons={[{ title: t('SESSION_OVERLAY_SELECTOR_CLOSE'), normalStyle: true, onPress: close }]}
        onClose={close}
      />
    </>
  )
}

function remove(items: readonly { style: WorkflowStyle }[]) {
  const styles = items.map(({ style }) => style)
  return deleteAssets(removeFilters(styles, readPreferences()))
}

/** Clothes and backgrounds have nothing to tell. */
const isDescribed = ({ category }: WorkflowStyle) =>
  category === AICategory.COMPOSITION || category === AICategory.CUSTOM

async function listItems(preferences: Readonly<Preferences> = readPreferences()) {
  const files = await getCustomFilters()
  return ownGroups.flatMap((group) => {
    const kind = group.category === AICategory.COMPOSITION ? 'SETTINGS_AI_COMPOSITION' : group.label
    return listOwnStyles(group, preferences, files).map((style) => ({ key: style.preview, kind, style }))
  })
}
