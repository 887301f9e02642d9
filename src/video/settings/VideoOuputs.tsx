import { RowsPage } from '../../settings/page/RowsPage.tsx'
import type { PageProps } from '../../settings/registry.ts'
import { listKeys } from '../../settings/rules/existingKeys.ts'
import { outputEdits } from './rows.ts'

/** How large the files of finished films are. */
export const VideoOuputs = (props: PageProps) => (
  <RowsPage {...props} edits={outputEdits} withoutTree={listKeys('menu_video_outputs')} />
)
