import { runFFmpeg } from '../../ffmpeg.ts'

/** Small, since drawing it takes FFmpeg long. */
const oval = "scale=96:96,format=gray,geq='255*clip(47-hypot(X-48,Y-48),0,1)'"

/** A PNG of what lies in the largest oval of a picture. */
export const cutOut = (picture: Uint8Array) =>
  runFFmpeg(
    `split[all][small];[small]${oval}[mask];[mask][all]scale2ref[mask][all];[all][mask]alphamerge`,
    'png',
    picture,
  )

/** Whether nothing can be seen in a picture. Requests that only describe one send such a picture along. */
export const isEmpty = async (picture: Uint8Array) =>
  (await runFFmpeg('alphaextract,scale=1:1:flags=area', 'rawvideo', picture))?.[0] === 0
