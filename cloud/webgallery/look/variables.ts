import { contrast, readable } from './colors.ts'
import type { Read } from './readLook.ts'

const grids: Record<string, readonly [phone: number, tablet: number, wide: number]> = {
  small: [3, 6, 8],
  medium: [2, 4, 6],
  large: [1, 2, 4],
}
const gaps: Record<string, number> = { none: 0, small: 8, medium: 12, large: 20 }

const fontRows = {
  header: 'tab_text_header_style',
  sub: 'tab_text_sub_header_style',
  text: 'tab_text_content_base_style',
  button: 'tab_text_button_style',
  sign: 'tab_logo_typeface_style',
}

/** The fonts that the operator has chosen. */
export const findFonts = (read: Read) =>
  [...new Set(Object.values(fontRows).map(read))].filter((font) => font && font !== 'default')

/** The operator's choices as the variables of the page's style sheet. */
export function writeVariables(read: Read) {
  const color = (key: string, usual: string) => (/^#[0-9a-f]{6}$/i.exec(read(key))?.[0] ?? usual).toLowerCase()
  const size = (key: string) => Number(read(key)) || undefined

  const paper = color('tab_text_content_base_background_color', '#ffffff')
  const button = color('tab_text_button_background_color', '#591fe2')
  const accent2 = color('tab_text_content_accent_color_2', '#d96cff')
  const ink = readable(color('tab_text_content_base_color', '#3a3d52'), paper, 4.5)
  const [phone, tablet, wide] = grids[read('tab_layout_default_grid')] ?? [2, 4, 6]
  const values: Record<string, string | number | undefined> = {
    paper,
    ink,
    accent: readable(color('tab_text_content_accent_color_1', '#591fe2'), paper, 4.5),
    'accent-2': accent2,
    'on-accent-2': contrast('#ffffff', accent2) > contrast('#1a1b23', accent2) ? '#ffffff' : '#1a1b23',
    button,
    'on-button': readable(color('tab_text_button_color', '#ffffff'), button, 4.5),
    'button-edge': contrast(button, paper) < 1.5 ? `inset 0 0 0 1.5px ${ink}` : undefined,
    'header-color': readable(color('tab_text_header_color', ink), paper, 3),
    'sub-color': readable(color('tab_text_sub_header_color', ink), paper, 4.5),
    'sign-color': readable(color('tab_logo_typeface_color', ink), paper, 3),
    'text-size': size('tab_text_content_base_size'),
    'button-size': size('tab_text_button_size'),
    'header-size': size('tab_text_header_size'),
    'sub-size': size('tab_text_sub_header_size'),
    logo: size('tab_logo_logo_size'),
    gap: gaps[read('tab_layout_spacing')],
    'columns-phone': phone,
    'columns-tablet': tablet,
    'columns-wide': wide,
    speed: `${Number(read('tab_animation_transition_speed')) || 1}s`,
  }
  const rules = Object.entries(values).map(([name, value]) => {
    if (value === undefined) return ''
    return `--${name}: ${typeof value === 'number' && !name.startsWith('columns') ? `${value}px` : value};`
  })
  return `:root { ${rules.join(' ')} }`
}
