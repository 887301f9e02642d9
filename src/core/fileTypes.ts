// What a file holds, judged by its name.

const endsIn = (endings: string) => {
  const pattern = new RegExp(`\\.(${endings})$`, 'i')
  return (name?: string | null) => !!name && pattern.test(name)
}

export const isImage = endsIn('jpg|jpeg|png|webp|avif|gif|svg')
export const isVideo = endsIn('mp4|mov')
export const isAudio = endsIn('mp3')
export const isJSON = endsIn('json')

export const isThumbnail = (path?: string | null) => !!path?.includes('thumb')
export const isReel = (name?: string | null) => !!name?.includes('Show-Reel')

/** The part after the last "/". */
export const getNameFromPath = (path: string) => path.slice(path.lastIndexOf('/') + 1)

/** A photo's or film's small picture, in the folder "thumbnails" beside it. */
export const thumbnailName = (fileName: string) => fileName.replace(/\.(jpg|mp4)/, '.png')
