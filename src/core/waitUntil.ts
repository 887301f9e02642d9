import { after, ofDevice } from './clock.ts'

/** Looks now and at each change whether it is so. Answers false when it still isn't after the time, which is a real one. */
export const waitUntil = (isSo: () => boolean, onChange: (look: () => void) => () => void, milliseconds: number) =>
  new Promise<boolean>((resolve) => {
    const end = (answer: boolean) => {
      stopListening()
      stopWaiting()
      resolve(answer)
    }
    const look = () => isSo() && end(true)
    const stopListening = onChange(look)
    const stopWaiting = after(ofDevice(milliseconds), () => end(false))
    look()
  })
