/*
 * Lays out small widgets in their states on one page of the gallery: buttons, footers, template
 * formats, loaders, icons and fonts. Settings buttons and footers come from lists of props that
 * are spread onto the widget, so a further state is one more entry. Icons and fonts follow
 * iconNames and the keys of typings, so a new one appears here by itself. The chosen template
 * format is the only state.
 */
import { useState } from 'react'
import { GuestButton } from '../guests/GuestButton.tsx'
import { Icon, type IconName, iconNames } from '../Icon.tsx'
import { Loader } from '../Loader.tsx'
import { FlatListItem } from '../lists/FlatListItem.tsx'
import { fontFamily, typings } from '../look/typings.ts'
import { SettingsButton } from '../page/SettingsButton.tsx'
import { SettingsFooter } from '../page/SettingsFooter.tsx'
import { type TemplateFormat, TemplateFormats } from '../page/TemplateFormats.tsx'
import css from './pages.module.css'

/**
 * For buttons that are only looked at here: a press has no effect outside the button.
 */
const nothing = () => {}

/**
 * Has to stay the default export, which is what the gallery imports; ?page=Pieces opens it.
 */
export default function Pieces() {
  // Undefined at first, so the page begins with no format chosen.
  const [format, setFormat] = useState<TemplateFormat>()
  // The states are keyed by their position, which is enough while these lists are fixed. The
  // progress loader gets constant numbers, 12.4 of 30, so it needs no timer here.
  return (
    <main className={`${css.page} ${css.body}`}>
      <div className={css.states}>
        {[{}, { altStyle: true }, { disabled: true }, { altStyle: true, disabled: true }].map((state, position) => (
          <div key={position} className={css.half}>
            <SettingsButton text="Confirm" onPress={nothing} {...state} />
          </div>
        ))}
      </div>
      {[{ bottombuttonAltStyle: true }, { transparentBackground: true, topButtonDisabled: true }].map(
        (state, position) => (
          <div key={position} className={css.footer}>
            What lies beneath
            <SettingsFooter topButtonText="Confirm" bottomButtonText="Close" {...state} />
          </div>
        ),
      )}
      <TemplateFormats selectedFormat={format} setSelectedFormat={setFormat} />
      <div className={css.states}>
        <GuestButton onPress={nothing}>Send</GuestButton>
        <GuestButton onPress={nothing} disabled>
          Send
        </GuestButton>
      </div>
      <div className={`${css.states} ${css.dark}`}>
        <GuestButton onPress={nothing} onDark>
          Start
        </GuestButton>
      </div>
      <div className={css.states}>
        <Loader />
        <Loader big />
        <div className={css.ring}>
          <Loader progressLoader progressTime={12.4} totalProgressTime={30} />
        </div>
      </div>
      <div className={css.states}>
        {iconNames.map((name: IconName) => (
          <div key={name} className={css.icon}>
            <Icon name={name} />
            {name}
          </div>
        ))}
      </div>
      <div className={css.states}>
        {Object.keys(typings).map((name) => (
          <div key={name} className={css.font}>
            <FlatListItem>
              <p style={{ fontFamily: fontFamily(name) }}>{name}: ¡Feliz día, François!</p>
            </FlatListItem>
          </div>
        ))}
      </div>
    </main>
  )
}
