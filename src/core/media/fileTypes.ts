// What a file holds, judged by its name.

const endsIn = (endings: string) => {
  const pattern = new RegExp(`\\.(${endings})$`, 'i')
  return (name?: string | null) => !!name && pattern.test(name)
}

export const isImage = endsIn('jpg|jpeg|png|webp|avif|gif|svg')
export const isVideo = endsIn('mp4|mov')
export const isAudio = endsIn('mp3')
export const isJSON = endsIn('json')

/** By the ends of the names. */
const mediaTypes = new Map([
  ['jpg', 'image/jpeg'],
  ['jpeg', 'image/jpeg'],
  ['png', 'image/png'],
  ['webp', 'image/webp'],
  ['avif', 'image/avif'],
  ['gif', 'image/gif'],
  ['svg', 'image/svg+xml'],
  ['ico', 'image/x-icon'],
  ['mp4', 'video/mp4'],
  ['mov', 'video/quicktime'],
  ['mp3', 'audio/mpeg'],
  ['json', 'application/json'],
])

export const getMediaType = (name: string) => mediaTypes.get(name.slice(name.lastIndexOf('.') + 1).toLowerCase()) ?? ''

/** Whether a file is of one of these media types, such as "image/*" or "application/json". Any file is, without types. */
export function isOfType(name: string, types: readonly string[]) {
  const found = getMediaType(name)
  return types.length === 0 || types.some((type) => type === found || type === found.replace(/\/.*/, '/*'))
}

export const isThumbnail = (path?: string | null) => !!path?.includes('thumb')
export const isReel = (name?: string | null) => !!name?.includes('Show-Reel')

/** The part after the last "/". */
export const getNameFromPath = (path: string) => path.slice(path.lastIndexOf('/') + 1)

/** A photo's or film's small picture, in the folder "thumbnails" beside it. */
export const thumbnailName = (fileName: string) => fileName.replace(/\.(jpg|mp4)/, '.png')
