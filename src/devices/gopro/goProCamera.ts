import { notBuilt } from '../../platform/notBuilt.ts'
import type { SessionCamera } from '../cameras.ts'

export const goProCamera: SessionCamera = {
  alert: 'goPro',
  open: () => () => {},
  async getReady() {
    notBuilt('goProCamera')
    return false
  },
  useLivePicture: () => undefined,
  takePhoto: async () => undefined,
  startClip: async () => undefined,
}
