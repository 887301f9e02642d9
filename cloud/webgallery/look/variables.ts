import { fontFamily } from '../../../src/ui/look/typings.ts'
import { contrast, lay, readable } from './colors.ts'
import type { Settings } from './settings.ts'

const grids: Record<string, readonly [phone: number, tablet: number, wide: number]> = {
  small: [3, 6, 8],
  medium: [2, 4, 6],
  large: [1, 2, 4],
}
const gaps: Record<string, number> = { none: 0, small: 8, medium: 12, large: 20 }

const fonts = {
  'header-font': 'tab_text_header_style',
  'sub-font': 'tab_text_sub_header_style',
  'text-font': 'tab_text_content_base_style',
  'button-font': 'tab_text_button_style',
  'sign-font': 'tab_logo_typeface_style',
}

/** With the largest share of a phone's width that a letter's height may take. */
const sizes = {
  'header-size': ['tab_text_header_size', '8.5vw'],
  'sub-size': ['tab_text_sub_header_size', '8.5vw'],
  'text-size': ['tab_text_content_base_size', '7vw'],
  'button-size': ['tab_text_button_size', '7vw'],
} as const

const colors = {
  paper: 'tab_text_content_base_background_color',
  ink: 'tab_text_content_base_color',
  accent: 'tab_text_content_accent_color_1',
  accent2: 'tab_text_content_accent_color_2',
  button: 'tab_text_button_background_color',
  onButton: 'tab_text_button_color',
  header: 'tab_text_header_color',
  sub: 'tab_text_sub_header_color',
  sign: 'tab_logo_typeface_color',
}

/** What words stand on. */
export const findPaper = ({ color }: Settings) => lay(color(colors.paper) ?? '#ffffff', '#ffffff')

export const hasColors = ({ color }: Settings) => Object.values(colors).some(color)

/** The families that the operator has chosen. */
export const findFonts = ({ text }: Settings) =>
  [...new Set(Object.values(fonts).map((key) => fontFamily(text(key))))].filter((family) => family !== undefined)

/** The operator's choices as the variables of the page's style sheet. */
export function writeVariables(settings: Settings, isPlain: boolean) {
  const { text, choice, number } = settings
  const [phone, tablet, wide] = grids[choice('tab_layout_default_grid')] ?? []
  const values = {
    // A plain page keeps the sheet's own, which follow the phone's theme.
    ...(isPlain ? {} : findColors(settings)),
    ...Object.fromEntries(
      Object.entries(fonts).map(([name, key]) => {
        const family = fontFamily(text(key))
        return [name, family && `"${family}"`]
      }),
    ),
    ...Object.fromEntries(
      Object.entries(sizes).map(([name, [key, most]]) => [name, `clamp(14px, ${number(key)}px, ${most})`]),
    ),
    logo: `${number('tab_logo_logo_size')}px`,
    gap: `${gaps[choice('tab_layout_spacing')]}px`,
    'columns-phone': phone,
    'columns-tablet': tablet,
    'columns-wide': wide,
    speed: `${number('tab_animation_transition_speed')}s`,
  }
  const rules = Object.entries(values).map(([name, value]) => (value === undefined ? '' : `--${name}: ${value};`))
  return `:root { ${rules.join(' ')} }`
}

/** Paper and button keep their colour. What stands on them gives way until it can be read. */
function findColors(settings: Settings) {
  const { color, number } = settings
  const choose = (name: keyof typeof colors, ground: string, usual: string) => lay(color(colors[name]) ?? usual, ground)
  const paper = findPaper(settings)
  const button = choose('button', paper, '#591fe2')
  const accent2 = choose('accent2', paper, '#d96cff')
  const ink = readable(choose('ink', paper, '#3a3d52'), paper, 4.5)
  return {
    paper,
    ink,
    accent: readable(choose('accent', paper, '#591fe2'), paper, 4.5),
    'accent-2': accent2,
    'on-accent-2': contrast('#ffffff', accent2) > contrast('#1a1b23', accent2) ? '#ffffff' : '#1a1b23',
    button,
    'on-button': readable(choose('onButton', button, '#ffffff'), button, 4.5),
    'button-edge': contrast(button, paper) < 1.5 ? `inset 0 0 0 1.5px ${ink}` : undefined,
    'header-color': readable(choose('header', paper, ink), paper, number('tab_text_header_size') < 24 ? 4.5 : 3),
    'sub-color': readable(choose('sub', paper, ink), paper, 4.5),
    'sign-color': readable(choose('sign', paper, ink), paper, 4.5),
  }
}
