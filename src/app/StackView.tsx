import { memo, useMemo, useSyncExternalStore } from 'react'
import { Boundary } from '../shell/Boundary.tsx'
import { leaveBrokenScreen } from '../shell/errors.ts'
import { close, type Entry, endMove, getEntries, onNavigation, ScreenContext } from '../shell/navigation.ts'
import type { Routes, ScreenDefinition, Screens } from '../shell/screens.ts'
import css from './StackView.module.css'

/** Draws the stack: each screen fills the window, the newer above the older. */
export function StackView({ screens }: { screens: Screens<Routes> }) {
  const entries = useSyncExternalStore(onNavigation, getEntries)
  const top = entries.findLastIndex(({ phase }) => phase !== 'leaving')
  const isSeeThrough = ({ name, phase }: Entry) =>
    phase !== 'there' || screens[name].presentation === 'transparentModal'
  const lowestVisible = entries.findLastIndex((entry, index) => index <= top && !isSeeThrough(entry))

  return entries.map((entry, index) => (
    <ScreenFrame
      key={entry.key}
      entry={entry}
      definition={screens[entry.name] as ScreenDefinition}
      focused={index === top}
      visible={index >= lowestVisible}
    />
  ))
}

type FrameProps = { entry: Entry; definition: ScreenDefinition; focused: boolean; visible: boolean }

/** A screen is drawn again for new parameters, and what follows its focus for that; not for each change of the stack. */
const ScreenFrame = memo(function ScreenFrame({ entry, definition, focused, visible }: FrameProps) {
  const { key, name, params, phase } = entry
  const { presentation = 'card', transition = presentation === 'modal' ? 'slideFromBottom' : 'fade' } = definition
  const Screen = definition.screen
  const screen = useMemo(() => <Screen {...params} />, [Screen, params])
  const place = useMemo(() => ({ focused, visible }), [focused, visible])

  return (
    <div
      className={`${css.screen} ${css[presentation]} ${css[transition]}`}
      data-route={name}
      data-phase={phase}
      data-hidden={!visible || undefined}
      inert={!focused}
      // Says the same again, for what looks screens over without heeding `inert`: tests do.
      aria-hidden={!focused}
      onAnimationEnd={(event) => event.target === event.currentTarget && endMove(key, phase)}
    >
      <ScreenContext value={place}>
        {name === 'Main' || name === 'Landingscreen' ? (
          // There is no way back from the first screen: its errors reach the root, which loads the page again.
          screen
        ) : (
          <Boundary onError={() => (focused ? leaveBrokenScreen() : close(key))}>{screen}</Boundary>
        )}
      </ScreenContext>
    </div>
  )
})
