// The guests' screens that operators can look at before anybody else does. Each is drawn by what draws it for guests.
import { KalvionSessionType } from '../../core/enums.ts'
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { findFile, getOwnFiles } from '../../core/media/ownFiles.ts'
import { PreviewSettings, useFromPreferences, usePreference } from '../../core/preferences.ts'
import { useCamera } from '../../devices/camera/useCamera.tsx'
import { SessionButtons } from '../../screens/main/chooser/SessionButtons.tsx'
import { HeaderBar } from '../../screens/main/header/HeaderBar.tsx'
import { CountdownFilm } from '../../session/shots/countdown/CountdownFilm.tsx'
import { chooseCountdown, findCountdown } from '../../session/shots/countdown/countdown.ts'
import { PhotosLeftOverlay } from '../../session/shots/interlude/PhotosLeftOverlay.tsx'
import { RedBorder } from '../../session/shots/recording/RedBorder.tsx'
import { getLongestClip } from '../../session/shots/recording/recording.ts'
import { StopRecordVideo } from '../../session/shots/recording/StopRecordVideo.tsx'
import { chooseThanks } from '../../sharing/thanks/chooseThanks.ts'
import { Thanks } from '../../sharing/thanks/Thanks.tsx'
import { useIsFocused } from '../../shell/navigation.ts'
import { useLayoutVariant } from '../../ui/layout.ts'
import { AttractScreen } from '../attract/AttractScreen.tsx'
import { Background } from '../backgrounds/Background.tsx'
import { showsMirror } from '../backgrounds/chooseBackground.ts'

/**
 * Stands in for the handlers that the guests' buttons require, so a tap on them has no effect
 * here.
 */
const nothing = () => {}

function Home() {
  // Where `showsMirror` holds for the preferences, the background is left out and only the header
  // and the buttons are drawn.
  const isPlain = useFromPreferences(showsMirror)
  return (
    <>
      {!isPlain && <Background />}
      <HeaderBar />
      <SessionButtons onPress={nothing} />
    </>
  )
}

/** A file shows what it will be like, also before it is switched on. */
function Attract() {
  // The inner `PreviewSettings` overrides the switch for `AttractScreen` alone. With the switch
  // off and a file set, `false || true` turns it on; with neither, it stays off and just `Home` is
  // seen.
  const isOn = usePreference('appBrandingEnableAttractScreen')
  const file = usePreference('appBrandingAttractScreenImage')
  return (
    <>
      <Home />
      <PreviewSettings settings={{ appBrandingEnableAttractScreen: isOn || !!file }}>
        <AttractScreen />
      </PreviewSettings>
    </>
  )
}

function ThankYou() {
  // The orientation is part of the choice of file, so turning the device can lead to another one.
  const landscape = useLayoutVariant().includes('landscape')
  const file = useAnswer(
    findFile,
    useFromPreferences((preferences) => chooseThanks(preferences, landscape)),
  )
  const theme = usePreference('appBrandingAppThemesThankYou')
  const isMirror = usePreference('mirrorBoothEnabled')
  // `undefined` means that the search has no answer yet. This return has to stay below all hooks,
  // which must run in the same order on each render.
  if (file === undefined) return null
  // The file as key mounts `Thanks` anew when another file is chosen, instead of carrying over the
  // state of the previous one.
  return <Thanks key={file} file={file} theme={theme} booth={isMirror ? 'mirror' : undefined} repeats />
}

function Countdown() {
  const landscape = useLayoutVariant().includes('landscape')
  // Unlike in `ThankYou`, there is no wait here: `CountdownFilm` is drawn at once and has to cope
  // with a film that is still `undefined`.
  const film = useAnswer(
    findCountdown,
    useFromPreferences((preferences) => chooseCountdown(preferences, landscape)),
  )
  return <CountdownFilm film={film} />
}

function Inbetween() {
  // Only the first of the operator's files is shown. Without any, `file` is `undefined` and the
  // overlay is drawn without one.
  const [file] = getOwnFiles(usePreference('inBetweenScreen'))
  return <PhotosLeftOverlay key={file} file={file} />
}

/** Only here the camera is on. */
function Recording() {
  // The last argument is true while the page isn't on top. It keeps the camera from being borrowed
  // then; as soon as the page has the focus, the camera is borrowed once.
  const camera = useCamera(usePreference('camera'), 'cover', false, !useIsFocused())
  // The button is drawn as if a third of the longest clip had passed: a `longest` of 30 gives an
  // `elapsed` of 10. The value stands still, as nothing here counts on.
  const longest = useFromPreferences((preferences) => getLongestClip(KalvionSessionType.video, 0, preferences))
  return (
    <>
      {camera.cameraComponent()}
      <RedBorder />
      <StopRecordVideo type={KalvionSessionType.video} elapsed={longest / 3} longest={longest} onStop={nothing} />
    </>
  )
}

/**
 * The keys are the names that `UIExample` accepts as `screen`, so a new entry widens that type.
 * The browser test also draws each entry by these keys and expects that none but `recording`
 * touches the camera.
 */
export const screens = {
  home: Home,
  attract: Attract,
  thanks: ThankYou,
  countdown: Countdown,
  inbetween: Inbetween,
  recording: Recording,
}
