/*
 * Renders a row of buttons for choosing a colour filter: one for no filter, then one per preset.
 * It keeps no choice of its own. The caller's currentValue decides which button is marked, and a
 * tap hands an id with its matrix to editValue. The previews share one sample picture, which
 * ColorLook recolours in the browser.
 */
import { useEffect, useRef } from 'react'
import { colorFilterPresets } from '../../../core/media/colorFilters.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { assetPath, fileAddress } from '../../../platform/files.ts'
import { Pick } from '../../../ui/editor/Pick.tsx'
import { Picks } from '../../../ui/editor/Picks.tsx'
import { Icon } from '../../../ui/Icon.tsx'
import { ColorLook } from './ColorLook.tsx'
import type { ColorFilterChoice } from './effects.ts'

const sample = fileAddress(assetPath('img/photo_example_bg.png'))

type Props = {
  currentValue: ColorFilterChoice
  /** Learns of every tap. */
  editValue: (choice: ColorFilterChoice) => void
}

/** All colour filters, each on a small picture, and none. */
export function ColorFilters({ currentValue: { id: chosen }, editValue }: Props) {
  const { t } = useTranslation()
  const list = useRef<HTMLDivElement>(null)
  // The empty dependency list makes this run once, after mounting. The chosen filter is thus
  // centred when the row opens, but the row doesn't move at later taps.
  useEffect(() => {
    list.current?.querySelector('[aria-pressed=true]')?.scrollIntoView({ inline: 'center', block: 'nearest' })
  }, [])

  return (
    <Picks ref={list} title={t('PHOTO_EFFECT_COLOR_METHODS')} many>
      <Pick
        label={t('PHOTO_EFFECT_METHODS_NONE')}
        selected={chosen === null}
        onPress={() => editValue({ id: null, filter: null })}
      >
        <Icon name="none" size={33} />
      </Pick>
      <hr />
      {colorFilterPresets.map(({ id, filter }) => (
        <Pick
          key={id}
          label={`${t('PHOTO_EFFECT_FILTER')} ${id}`}
          selected={id === chosen}
          onPress={() => editValue({ id, filter })}
        >
          <ColorLook matrix={filter}>
            <img src={sample} alt="" />
          </ColorLook>
        </Pick>
      ))}
    </Picks>
  )
}
