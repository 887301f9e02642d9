import { RowsPage } from '../../../settings/page/RowsPage.tsx'
import type { PageProps } from '../../../settings/registry.ts'

/** The way to the effects of photos, and whether animated GIFs have them too. */
export const PhotoEffectsSettings = (props: PageProps) => (
  <RowsPage {...props} enableSearch={false} withoutTree={['pe_photo_effects']} />
)
