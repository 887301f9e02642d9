import { resetMenu } from '../../settings/page/editors.ts'
import { RowsPage } from '../../settings/page/RowsPage.tsx'
import type { PageProps } from '../../settings/registry.ts'
import { resetOf, sharingEdits } from './sharingEdits.ts'

/** The buttons of the guests' sharing screen: their designs or their colours, for the booth or for the mirror booth. */
export const ShareScreenCustomize = (props: PageProps) => (
  <RowsPage
    {...props}
    edits={sharingEdits(props.pageKey)}
    onMore={() => resetMenu(props.pageTitle, resetOf(props.pageKey))}
    enableSearch={false}
  />
)
