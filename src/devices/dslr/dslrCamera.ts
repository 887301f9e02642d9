import { notBuilt } from '../../platform/notBuilt.ts'
import type { SessionCamera } from '../cameras.ts'

export const dslrCamera: SessionCamera = {
  alert: 'dslr',
  open: () => () => {},
  async getReady() {
    notBuilt('dslrCamera')
    return false
  },
  useLivePicture: () => undefined,
  takePhoto: async () => undefined,
  startClip: async () => undefined,
}
