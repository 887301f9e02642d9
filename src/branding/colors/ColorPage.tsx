/*
 * Leads from a table's choices down to one colour, which is edited as a draft and stored on
 * confirmation. All of this hangs on `place`, which has the path of levels entered, the draft and
 * a mark for a refused code; level, target and colour are worked out from it at each drawing.
 * Typed codes, swatches and the picker all pass through `edit`, which changes only the draft. From
 * there `confirm` stores the colour, while `close` leaves without storing.
 */
import { useState } from 'react'
import { readPreferences, useFromPreferences } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { menu, resetMenu } from '../../settings/page/editors.ts'
import { useEditors } from '../../settings/page/useEditors.tsx'
import type { PageProps } from '../../settings/registry.ts'
import { goBack } from '../../shell/navigation.ts'
import { ColorPickerOverlay } from '../../ui/color/ColorPickerOverlay.tsx'
import { Pick } from '../../ui/editor/Pick.tsx'
import { Picks } from '../../ui/editor/Picks.tsx'
import { Icon } from '../../ui/Icon.tsx'
import { useTapGuard } from '../../ui/touch/useTapGuard.ts'
import { BrandingPage } from '../preview/BrandingPage.tsx'
import { ColorOptions } from './ColorOptions.tsx'
import css from './ColorPage.module.css'
import type { Choice, ColorTable } from './colorTables.ts'
import { enter, fieldOf, getChoices, getColor, getTarget, leave, type Place, resetOf, store } from './editing.ts'

type Props = PageProps & { table: ColorTable }

/** Changes colours of the guests' screens, one at a time. The small screen shows each before it is stored. */
export function ColorPage({ table, pageTitle = '', pageSubtitle, ...page }: Props) {
  const { t } = useTranslation()
  const guard = useTapGuard(1000)
  const [place, setPlace] = useState<Place>({ path: [] })
  const [picking, setPicking] = useState(false)
  const { follow, sheets } = useEditors()

  const level = place.path.at(-1)
  const target = getTarget(place)
  const what = target && t(target.inPicker ?? target.title)
  // Empty while choices are on show, as there is no colour to edit then.
  const color = useFromPreferences((preferences) => (target ? getColor(place, target, preferences) : ''))

  function choose(choice: Choice) {
    // Only a level can be entered. A choice that asks opens a sheet and leaves the place as it is.
    if (!('asks' in choice)) return setPlace(enter(place, choice))
    const toEntry = (option: Choice) => ({
      title: t(option.label),
      icon: option.icon,
      // Calls `choose` again, so an answer may itself ask. Icon colour asks which button, and the
      // live view there asks whether the active or the inactive icon is meant: two sheets before a
      // level is entered.
      leadsTo: () => choose(option),
    })
    follow(menu(t(choice.asks), choice.options.map(toEntry)))
  }

  function edit(color: string) {
    // The new place has no `refused`, which frees the tick again. After a wrong code that mark
    // holds the colour then selected, and the tick is disabled as long as the two are equal.
    if (target) setPlace({ path: place.path, draft: { color, stored: readPreferences()[fieldOf(target.key)] } })
  }

  function close() {
    // Worked out before it is set, because the number of choices up there decides whether to show
    // that level or to leave the page. The mirror's table has one first choice, so leaving its
    // header ends the page.
    const above = leave(place)
    // Nobody wants to come back to a single choice.
    if (getChoices(above, table).length > 1) setPlace(above)
    else goBack()
  }

  function confirm() {
    if (!target) return
    // `target` and `color` are those of this drawing, so leaving first doesn't change what is
    // stored in the next line.
    setPlace(leave(place))
    store(target, color)
  }

  return (
    <BrandingPage
      pageKey={page.pageKey}
      fromFavoriteMenu={page.fromFavoriteMenu}
      fromFavoriteSettings={page.fromFavoriteSettings}
      title={target ? t(target.title) : level ? t(level.label) : pageTitle}
      subtitle={target?.subtitle ? t(target.subtitle) : level ? pageTitle : pageSubtitle}
      enableClose={!!level}
      closeArrow
      // The arrow of the next level stands at the same place.
      onClose={() => guard(close)}
      enableConfirm={!!target}
      confirmDisabled={place.refused === color}
      onConfirm={confirm}
      enableFavorite={table.enableFavorite && !level}
      enableMore={!level}
      onMore={() => follow(resetMenu(table.resetTitle ? t(table.resetTitle) : pageTitle, resetOf(table)))}
      example={{
        settings: { ...table.settings, ...target?.settings, ...(target && { [fieldOf(target.key)]: color }) },
      }}
      panel={
        target ? (
          <ColorOptions
            selectedColor={color}
            seeThrough={table.seeThrough}
            updateColor={(color) => edit(color.toUpperCase())}
            onWrongCode={() => setPlace({ ...place, refused: color })}
            showColorPicker={() => setPicking(true)}
          />
        ) : (
          <Picks title={t(table.title)}>
            {getChoices(place, table).map((choice) => (
              <Pick key={choice.label} label={t(choice.label)} onPress={() => choose(choice)}>
                <span className={css.picture} data-disc={choice.disc}>
                  <Icon name={choice.icon} size={choice.disc ? 20 : 28} />
                </span>
              </Pick>
            ))}
          </Picks>
        )
      }
    >
      {target && picking && (
        <ColorPickerOverlay
          pageTitle={table.pickerShowsCode ? what : t('SETTINGS_APP_BRANDING_CHOOSE_COLORS')}
          pageSubtitle={table.pickerShowsCode ? color : what}
          activeColor={color}
          onClose={() => setPicking(false)}
          onConfirm={(chosen = color) => {
            setPicking(false)
            // Not put in capitals, unlike a typed code. If the picker hands over nothing, `chosen`
            // is the current colour, and one stored as 'rgba…' has to keep its spelling.
            edit(chosen)
          }}
        />
      )}
      {sheets}
    </BrandingPage>
  )
}
