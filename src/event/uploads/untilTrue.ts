import { after, ofDevice } from '../../core/clock.ts'
import { onChange } from '../../core/store.ts'

/** Waits until the record is as it should be. Answers false when it still isn't after ten seconds. */
export const untilTrue = (isSo: () => boolean) =>
  new Promise<boolean>((resolve) => {
    const end = (answer: boolean) => {
      stopListening()
      stopWaiting()
      resolve(answer)
    }
    const look = () => isSo() && end(true)
    const stopListening = onChange(look)
    const stopWaiting = after(ofDevice(10_000), () => end(false))
    look()
  })
