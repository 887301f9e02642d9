import { CameraType } from '../../core/enums.ts'
import { useFromPreferences } from '../../core/preferences.ts'
import { SessionButton } from '../../screens/main/chooser/SessionButton.tsx'
import { stripColor } from '../../screens/main/chooser/SessionButtons.tsx'
import { navArray } from '../../screens/main/chooser/sessions.ts'
import { type HeaderButton, headerColors } from '../../screens/main/header/headerRules.ts'
import { RoundButton } from '../../screens/main/header/RoundButton.tsx'
import { GuestsSettings } from '../preview/UIExample.tsx'
import css from './ButtonTile.module.css'
import type { Button, DesignTable } from './designTables.ts'

type Props = Pick<DesignTable, 'settings'> & { button: Button; title: string; onPress: () => void }

/** A button of the guests' home as it looks now, in the panel of an editor. */
export const ButtonTile = ({ settings, ...tile }: Props) => (
  // The name stands below, and a session that the camera can't do has a design, too.
  <GuestsSettings settings={{ buttonDesignHideLabels: true, camera: CameraType.FRONT, ...settings }}>
    <Tile {...tile} />
  </GuestsSettings>
)

function Tile({ button, title, onPress }: Omit<Props, 'settings'>) {
  const session = navArray.find(({ key }) => key === button)
  // Light on transparent ones could not be seen in the panel.
  const background = useFromPreferences((preferences) =>
    session ? stripColor(preferences) : headerColors(preferences).background,
  )
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: It presses the button inside.
    <label className={css.tile}>
      <span className={`${css.button} ${session ? '' : css.round}`} style={{ background }}>
        {session ? (
          <SessionButton item={session} onPress={onPress} />
        ) : (
          <RoundButton button={button as HeaderButton} label={title} onPress={onPress} />
        )}
      </span>
      {title}
    </label>
  )
}
