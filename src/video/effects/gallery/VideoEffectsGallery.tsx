import { config } from '../../../platform/config.ts'
import type { PageProps } from '../../../settings/registry.ts'
import { WebPage } from '../../../ui/page/WebPage.tsx'

/** What each effect looks like, for operators who choose some. */
export const VideoEffectsGallery = ({ pageTitle }: PageProps) => (
  <WebPage title={pageTitle} address={config.PE_GALLERY_URL} smallerSize />
)
