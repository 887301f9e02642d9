import { useState } from 'react'
import { drawFile, getOwnFiles } from '../../core/media/ownFiles.ts'
import { type Preferences, readPreferences } from '../../core/preferences.ts'
import { Scene } from '../../ui/media/Scene.tsx'

type Props = { visible: boolean; animationFinished: () => void }

/** Mirror booths show their operator's animation while they print. */
export const hasPrintingAnimation = (now: Readonly<Preferences>) =>
  now.mirrorBoothEnabled && getOwnFiles(now.printingMirrorboothFile).length > 0

export const PrintingOverlay = ({ visible, animationFinished }: Props) =>
  visible && <Animation onEnd={animationFinished} />

/** Of several, another one each time. */
function Animation({ onEnd }: { onEnd: () => void }) {
  const [address = ''] = useState(() => drawFile(readPreferences().printingMirrorboothFile))
  return <Scene address={address} resizeMode="contain" once onEnd={onEnd} />
}
