import { RowsPage } from '../../settings/page/RowsPage.tsx'
import type { PageProps } from '../../settings/registry.ts'

/** Which photo sessions guests can start, and whether they write the captions. */
export const PhotoFunctions = (props: PageProps) => (
  <RowsPage {...props} withoutTree={['show_photo', 'show_photo_ai']} />
)
