export const GalleryHint = () => null
