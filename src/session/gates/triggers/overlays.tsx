// What invites guests to start a session without a touch. It may stand there for hours.
import type { ReactNode } from 'react'
import { getOwnFiles } from '../../../core/media/ownFiles.ts'
import { usePreference } from '../../../core/preferences.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { fileAddress } from '../../../platform/files.ts'
import { Icon } from '../../../ui/Icon.tsx'
import { useLayoutVariant } from '../../../ui/layout.ts'
import { qrSignPicture } from '../../../ui/media/builtIn.ts'
import { Scene } from '../../../ui/media/Scene.tsx'
import { interludeScenes } from '../../../ui/media/scenes.ts'
import { useBroken } from '../../../ui/media/useBroken.ts'
import { Tile } from '../../../ui/Tile.tsx'
import session from '../../Session.module.css'
import css from './overlays.module.css'

type Props = {
  /** Leads back to the main screen. */
  stop: () => void
}

/**
 * Supplies only picture and text; `Invitation` adds the background and the tile that calls `stop`.
 */
export function QRtoStartOverlay({ stop }: Props) {
  const { t } = useTranslation()
  return (
    <Invitation stop={stop}>
      <img src={fileAddress(qrSignPicture)} alt="" />
      <p>{t('QR_TRIGGER_START_TEXT')}</p>
    </Invitation>
  )
}

export function MotionTriggerOverlay({ stop }: Props) {
  const { t } = useTranslation()
  return (
    <Invitation stop={stop}>
      <Icon name="spinner" />
      <p>{t('MOTION_TRIGGER_START_TEXT')}</p>
    </Invitation>
  )
}

/** Over the operator's picture or video, or the built-in scene. */
function Invitation({ stop, children }: Props & { children: ReactNode }) {
  const { t } = useTranslation()
  const [broken, setBroken] = useBroken()
  // The file that failed to load is left out, so `own` is the first of those that remain. With
  // none it is undefined, and the built-in scene takes its place.
  const [own] = getOwnFiles(usePreference('addTriggerBackground')).filter((path) => path !== broken)
  const scene = interludeScenes[useLayoutVariant()]
  // The key mounts a new `Scene` when the file changes, so that nothing of the failed one carries
  // over. Only an own file is marked as broken: when the built-in scene fails, `own` is undefined
  // and nothing is set, as there is nothing further to fall back on.
  return (
    <Scene key={own} address={own ?? scene} onBroken={() => own && setBroken(own)}>
      <div className={`${css.invitation} ${own ? css.onPicture : ''}`}>{children}</div>
      <Tile label={t('SESSION_OVERLAY_SELECTOR_CLOSE')} icon="close" className={session.close} onPress={stop} />
    </Scene>
  )
}
