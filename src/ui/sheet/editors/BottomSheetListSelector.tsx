/*
 * Lists options as buttons and marks the chosen ones, but leaves changing the choice to the owner.
 * The mark found by `isSelected` is also handed to `press`, which uses it to pick one handler for
 * the tap. The separate menu button skips that decision.
 */
import { useTranslation } from '../../../i18n/i18n.ts'
import { Icon } from '../../Icon.tsx'
import { getFontName, isSelected } from '../selection.ts'
import type { ListValue, SheetOption } from '../types.ts'
import css from './BottomSheetListSelector.module.css'

type Props = {
  options: readonly SheetOption[]
  /** The chosen option or its value; with `multiValue` the list of chosen options. */
  value: ListValue
  /**
   * Makes `isSelected` look for the label in the list instead of comparing values.
   */
  multiValue?: boolean
  /** Each entry names a font: shows an example of it. */
  fontPreview?: boolean
  onChange: (option: SheetOption) => void
  onConditional?: (option: SheetOption) => void
  onExtraMenuPress?: (option: SheetOption) => void
}

export function BottomSheetListSelector({ options, value, multiValue, fontPreview, ...handlers }: Props) {
  const { t } = useTranslation()
  return (
    <ul className={css.list}>
      {options.map((option, index) => {
        const selected = isSelected(option, value, multiValue)
        // Stays undefined for a label without a known font, and then the row shows no example.
        const family = fontPreview ? getFontName(option) : undefined
        const hasMenu = option.extraMenu || option.infoMenu
        return (
          <li key={index}>
            <button
              type="button"
              className={css.option}
              aria-pressed={selected}
              onClick={() => press(option, selected, handlers)}
            >
              <span className={css.mark}>{selected && <Icon name="check" size={20} />}</span>
              <span className={css.label}>{option.label}</span>
              {family && (
                <span className={css.example} style={{ fontFamily: family }} aria-hidden="true">
                  {t('WEB_GALLERY_FONT_EXAMPLE')}
                </span>
              )}
            </button>
            {hasMenu && (
              <button
                type="button"
                className={css.menu}
                aria-label={`${t('LABEL_OPTIONS')} ${option.label}`}
                onClick={() => handlers.onExtraMenuPress?.(option)}
              >
                <Icon name="row_menu" />
              </button>
            )}
          </li>
        )
      })}
    </ul>
  )
}

/**
 * Calls one handler at most. When the optional one that applies is missing, the tap does nothing
 * and does not fall back to `onChange`.
 */
function press(
  option: SheetOption,
  selected: boolean,
  handlers: Pick<Props, 'onChange' | 'onConditional' | 'onExtraMenuPress'>,
) {
  const hasMenu = option.extraMenu || option.infoMenu
  // With a menu, the first tap chooses "Sepia" and the next asks for its menu; `toggleOffAllowed`
  // sends that next tap to `onChange` as well. `conditional` counts only without a menu.
  if (hasMenu && selected && !option.toggleOffAllowed) handlers.onExtraMenuPress?.(option)
  else if (option.conditional && !hasMenu) handlers.onConditional?.(option)
  else handlers.onChange(option)
}
