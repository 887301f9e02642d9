import { CameraType } from '../../core/enums.ts'
import { SessionButton } from '../../screens/main/chooser/SessionButton.tsx'
import { navArray } from '../../screens/main/chooser/sessions.ts'
import type { HeaderButton } from '../../screens/main/header/headerRules.ts'
import { RoundButton } from '../../screens/main/header/RoundButton.tsx'
import { GuestsSettings } from '../preview/UIExample.tsx'
import css from './ButtonTile.module.css'
import type { Button, DesignTable } from './designTables.ts'

type Props = Pick<DesignTable, 'settings'> & { button: Button; title: string; onPress: () => void }

/** A button of the guests' home as it looks now, in the panel of an editor. */
export function ButtonTile({ settings, button, title, onPress }: Props) {
  const session = navArray.find(({ key }) => key === button)
  return (
    // The name stands below, and a session that the camera can't do has a design, too.
    <GuestsSettings settings={{ buttonDesignHideLabels: true, camera: CameraType.FRONT, ...settings }}>
      {/* biome-ignore lint/a11y/noLabelWithoutControl: It presses the button inside. */}
      <label className={css.tile}>
        <span className={`${css.button} ${session ? '' : css.round}`}>
          {session ? (
            <SessionButton item={session} onPress={onPress} />
          ) : (
            <RoundButton button={button as HeaderButton} label={title} onPress={onPress} />
          )}
        </span>
        {title}
      </label>
    </GuestsSettings>
  )
}
