import { externalFiles, fileAddress } from '../../platform/files.ts'
import css from './MenuIcon.module.css'

/** Pages that share the picture of another. */
const pictures = new Map([
  ['pe_photo_effects', 'menu_photo_effects'],
  ['pe_ai_create_scene', 'menu_photo_effects'],
  ['pe_ai_default_scenes', 'menu_photo_effects'],
  ['app_branding_theme_color', 'menu_app_branding'],
  ['mirrorbooth_theme_color', 'menu_app_branding'],
  ['menu_tools', 'menu_advanced_tools'],
])

type Props = {
  page: string
  /** In place of the page's own. */
  picture?: string
  size?: number
}

/** The menu's picture of a settings page, in the colour of the text around it. A missing one leaves its place empty. */
export function MenuIcon({ page, picture = pictures.get(page) ?? page, size = 20 }: Props) {
  const address = fileAddress(`${externalFiles}/menu-icons/${picture}.png`)
  return <i className={css.icon} style={{ width: size, height: size, maskImage: `url("${address}")` }} />
}
