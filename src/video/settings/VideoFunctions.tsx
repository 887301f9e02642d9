import { RowsPage } from '../../settings/page/RowsPage.tsx'
import type { PageProps } from '../../settings/registry.ts'
import { listKeys } from '../../settings/rules/existingKeys.ts'
import { functionEdits } from './rows.ts'

/** Which clips and GIFs guests can record, how long they are, and how they play. */
export const VideoFunctions = (props: PageProps) => (
  <RowsPage {...props} edits={functionEdits} withoutTree={listKeys('menu_video_functions')} />
)
