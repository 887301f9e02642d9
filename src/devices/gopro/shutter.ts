import { debugLog } from '../../core/log/debugLog.ts'
import { command } from './bluetooth.ts'
import { forgetWishes } from './configure.ts'
import { readGoPro } from './goPro.ts'
import { askGoPro } from './requests.ts'

// Both answer whether the camera has heard them. When it has taken its picture, it doesn't tell.
export const shooterOn = () => press(true)
export const shooterOff = () => press(false)

async function press(isOn: boolean) {
  const { connectionMethod, idConnected = '' } = readGoPro()
  const answer = await (connectionMethod === 'wireless'
    ? command(idConnected, [3, 1, 1, isOn ? 1 : 0])
    : askGoPro(`/gopro/camera/shutter/${isOn ? 'start' : 'stop'}`))
  if (answer.ok) return true
  debugLog(`Error shooter ${isOn ? 'on' : 'off'} ${answer.reason}`)
  // It may have been away.
  forgetWishes()
  return false
}
