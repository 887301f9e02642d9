import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { getAIFilters } from '../../core/internet/aiService.ts'
import { useFromPreferences } from '../../core/preferences.ts'
import type { WorkflowStyle } from '../../core/records.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import type { PageProps } from '../../settings/registry.ts'
import { useIsFocused } from '../../shell/navigation.ts'
import { RemovalPage } from '../../ui/removal/RemovalPage.tsx'
import { CatalogueTile } from '../catalogue/CatalogueTile.tsx'
import { NoTiles } from '../catalogue/NoTiles.tsx'
import { useColumns } from '../catalogue/useColumns.ts'
import { findChosen, readChosenIds, toChange } from './chooseFilters.ts'

/** Those of the AI service's styles that guests can have, to take some away. */
export function ManageExperience({ pageTitle = '', pageSubtitle }: PageProps) {
  const { t } = useTranslation()
  const ids = useFromPreferences(readChosenIds)
  const filters = useAnswer(readFilters, useIsFocused())
  // Also those that the service hides from guests: they are still chosen.
  const items = filters && findChosen(filters, ids).map((filter) => ({ filter, key: String(filter.id) }))

  /** What the service no longer has goes along. */
  async function remove(gone: readonly { key: string }[]) {
    const left = (items ?? []).filter(({ key }) => !gone.some((item) => item.key === key))
    // The event has it at once, and its backend when that answers.
    dataUploader([toChange(left.map(({ filter }) => filter))])
  }

  return (
    <RemovalPage
      title={pageTitle}
      subtitle={pageSubtitle}
      removalTitle={t('SETTINGS_REMOVE_SELECTED_TITLE')}
      groups={items && [{ key: 'chosen', items }]}
      empty={<NoTiles isSilent={!filters?.length} />}
      columns={useColumns()}
      drawItem={({ filter }) => <CatalogueTile picture={filter.preview} />}
      whenEmpty="returns"
      removeText={t('SETTINGS_AI_REMOVE_FILTERS')}
      onRemove={remove}
      success="SETTINGS_AI_REMOVED_FILTERS"
    />
  )
}

/** None when the service doesn't tell them. */
async function readFilters(_focused: boolean): Promise<readonly WorkflowStyle[]> {
  const answer = await getAIFilters()
  return (typeof answer === 'object' && answer.filters) || []
}
