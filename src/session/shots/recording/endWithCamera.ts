import { onFilmCut } from '../../../platform/devices/camera.ts'
import type { SessionRun } from '../../SessionRun.ts'

/** Nobody waits for the end of a clip whose camera was pulled out. What was filmed until then may serve. */
export const endWithCamera = (session: SessionRun) => onFilmCut(() => session.answer('recording'))
