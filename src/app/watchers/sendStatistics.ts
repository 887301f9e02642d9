import { keepTrying } from '../../shell/keepTrying.ts'
import { uploadStats } from '../../statistics/statistics.ts'

/** The backend may take those of the last guests only later, when nobody comes any more. */
export const sendStatistics = () => keepTrying({ act: uploadStats, news: 'backendConnected', disturbs: false })
