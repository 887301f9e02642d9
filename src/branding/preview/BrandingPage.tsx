import type { ReactNode } from 'react'
import { SettingsHeader, type SettingsHeaderProps } from '../../ui/header/SettingsHeader.tsx'
import { PictureEditor } from '../../ui/page/PictureEditor.tsx'
import layout from '../../ui/page/ScrollingPage.module.css'
import { type Example, UIExample } from './UIExample.tsx'

type Props = SettingsHeaderProps & {
  example?: Example
  /** What changes the look. */
  panel: ReactNode
  /** Sheets. */
  children?: ReactNode
}

/** A settings page that shows in small what its choices mean for guests. */
export const BrandingPage = ({ example, panel, children, ...header }: Props) => (
  <main className={layout.page}>
    <SettingsHeader enableBack {...header} />
    <PictureEditor panel={panel} wide>
      <UIExample {...example} />
    </PictureEditor>
    {children}
  </main>
)
