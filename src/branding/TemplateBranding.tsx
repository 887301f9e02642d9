import { RowsPage } from '../settings/page/RowsPage.tsx'
import type { PageProps } from '../settings/registry.ts'
import { templateEdits } from './menuEdits.ts'

/** Tells where the designs of photos and films are made. */
export const TemplateBranding = (props: PageProps) => <RowsPage {...props} edits={templateEdits} enableSearch={false} />
