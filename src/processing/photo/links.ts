import { getFilePathForSharing, getGalleryUrl } from '../../core/internet/addresses.ts'
import type { TemplateLayout } from '../../core/records.ts'

/** What the codes of a picture say. */
export const getLinks = async ({ positionQR }: TemplateLayout, fileName: string) =>
  positionQR?.length ? { file: getFilePathForSharing(fileName), gallery: await getGalleryUrl() } : undefined
