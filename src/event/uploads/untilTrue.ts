import { onChange } from '../../core/store.ts'
import { waitUntil } from '../../core/waitUntil.ts'

/** Waits until the record is as it should be. Answers false when it still isn't after ten seconds. */
export const untilTrue = (isSo: () => boolean) => waitUntil(isSo, onChange, 10_000)
