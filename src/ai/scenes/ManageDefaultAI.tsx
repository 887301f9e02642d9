import { useFromPreferences, usePreference } from '../../core/preferences.ts'
import { namesDefaultScenes } from '../../event/aiScenes.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { useLayoutVariant } from '../../ui/layout.ts'
import { RemovalPage } from '../../ui/removal/RemovalPage.tsx'
import { CatalogueTile } from '../catalogue/CatalogueTile.tsx'
import { NoTiles } from '../catalogue/NoTiles.tsx'
import { useColumns } from '../catalogue/useColumns.ts'
import { storeScenes } from './storeScenes.ts'

/** The scenes of the AI service that guests can step into, to take some of them back. */
export function ManageDefaultAI() {
  const { t } = useTranslation()
  const isWide = useLayoutVariant().endsWith('landscape')
  const scenes = (usePreference('photoAISelectedScenes') ?? []).map((scene) => ({ ...scene, key: scene.preview }))
  // The event names some, and nobody has told the booth which these are.
  const isSilent = useFromPreferences(namesDefaultScenes)

  return (
    <RemovalPage
      title={t('SETTINGS_AI_MANAGE_SELECTION')}
      subtitle={t('SETTINGS_AI_PHOTO_EFFECTS')}
      removalTitle={t('SETTINGS_AI_SELECT_REMOVE_FROM_SELECTION')}
      groups={[{ key: 'scenes', items: scenes }]}
      columns={useColumns()}
      drawItem={({ preview, preview_landscape }) => <CatalogueTile picture={isWide ? preview : preview_landscape} />}
      whenEmpty="returns"
      empty={<NoTiles isSilent={isSilent} />}
      onRemove={async (removed) => storeScenes(scenes.filter((scene) => !removed.includes(scene)))}
      success="SETTINGS_DEFAULT_SCENES_SAVED"
    />
  )
}
