// The booth's live picture, and beside it a television that shows all that it can at once.
import { createRoot } from 'react-dom/client'
import { CameraType } from '../../../src/core/enums.ts'
import { executeWithArguments } from '../../../src/core/media/ffmpeg.ts'
import { defaultPreferences, setPreferences, updatePreferences } from '../../../src/core/preferences.ts'
import { openStore } from '../../../src/core/store.ts'
import { useCamera } from '../../../src/devices/camera/useCamera.tsx'
import { downloadTvAnimations } from '../../../src/external_screen/animations/pack.ts'
import { TvAnimation } from '../../../src/external_screen/animations/TvAnimation.tsx'
import { ExternalScreen } from '../../../src/external_screen/ExternalScreen.tsx'
import { showTelevision } from '../../../src/platform/devices/television.ts'
import { externalCache } from '../../../src/platform/files.ts'
import { connect } from '../../../src/platform/host.ts'
import { followWindow } from '../../../src/ui/layout.ts'
import { Media } from '../../../src/ui/media/Media.tsx'
import '../../../src/ui/look/base.css'

declare global {
  /** Switches the television on or off. */
  function turn(on: boolean): void
}

connect()
await openStore()
followWindow()
setPreferences({ ...defaultPreferences, eventID: 1, tvFunctionsShowSession: true })
const film = `${externalCache}/film.mp4`
const source = ['-f', 'lavfi', '-i', 'testsrc2=s=1920x1080:r=30:d=10']
await executeWithArguments([...source, '-preset', 'ultrafast', '-pix_fmt', 'yuv420p', film, '-y'])
await downloadTvAnimations()

function LivePicture() {
  return useCamera(CameraType.FRONT, 'cover').cameraComponent()
}

/** Each fills a third of the television. */
const fill = { position: 'relative', height: '33%', overflow: 'hidden' } as const

function Booth() {
  return (
    <>
      <div style={{ position: 'fixed', inset: 0 }}>
        <LivePicture />
      </div>
      <ExternalScreen>
        {[<LivePicture />, <TvAnimation slot="recording" loop />, <Media address={film} />].map((part, place) => (
          <div key={place} style={fill}>
            {part}
          </div>
        ))}
      </ExternalScreen>
    </>
  )
}

createRoot(document.body).render(<Booth />)
let stop = () => {}
globalThis.turn = (on) => {
  stop()
  updatePreferences({ externalScreen: on })
  stop = on ? showTelevision() : () => {}
}
