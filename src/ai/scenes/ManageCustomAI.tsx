import { FOLDER_AI_BASIC } from '../../core/constants.ts'
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { readPreferences, usePreference } from '../../core/preferences.ts'
import type { AIScene } from '../../core/records.ts'
import { capitalize } from '../../core/values/texts.ts'
import { deleteAssets } from '../../event/uploads/fileSettings.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { externalFiles, list } from '../../platform/files.ts'
import { EmptyPage } from '../../ui/page/EmptyPage.tsx'
import { RemovalPage } from '../../ui/removal/RemovalPage.tsx'
import { OwnPicture } from '../OwnPicture.tsx'
import { removeScenes } from './removeScenes.ts'

/** The event's own scenes, to look at and to remove. */
export function ManageCustomAI() {
  const { t } = useTranslation()
  const items = useAnswer(listScenes, usePreference('photoAICustomScenes'))
  return (
    <RemovalPage
      title={t('SETTINGS_AI_MANAGE_CUSTOM')}
      subtitle={t('SETTINGS_PHOTO_EFFECTS')}
      removalTitle={t('SETTINGS_AI_CUSTOM_REMOVE')}
      groups={items && [{ key: 'scenes', items }]}
      empty={<EmptyPage icon="ai">{t('AI_SELECTOR_EMPTY')}</EmptyPage>}
      columns={3}
      drawItem={({ preview, category }) => <OwnPicture address={preview} kind={capitalize(category)} />}
      question={{ title: t('SETTINGS_AI_DELETE_TITLE'), value: t('SETTINGS_AI_DELETE_SCENE') }}
      onRemove={(scenes) => deleteAssets(removeScenes(scenes, readPreferences()))}
      success="SETTINGS_CUSTOM_AI_SCENE_REMOVED"
    />
  )
}

/** The files of the event's own scenes, on this booth. */
const getCustomScenes = async () => (await list(`${externalFiles}/${FOLDER_AI_BASIC}`)) ?? []

/** Those whose pictures are there, in the order of these. One that several settings name is a scene for each category. */
async function listScenes(scenes: readonly AIScene[] | null) {
  const found = (await getCustomScenes()).flatMap(
    ({ path }) => scenes?.filter(({ preview }) => preview.endsWith(path)) ?? [],
  )
  return [...new Map(found.map((scene) => [`${scene.category} ${scene.preview}`, scene]))].map(([key, scene]) => ({
    ...scene,
    key,
  }))
}
