import type { ReactNode } from 'react'
import { PictureEditor } from '../../ui/editor/PictureEditor.tsx'
import { SettingsHeader, type SettingsHeaderProps } from '../../ui/header/SettingsHeader.tsx'
import layout from '../../ui/page/ScrollingPage.module.css'
import { type Example, UIExample } from './UIExample.tsx'

type Props = SettingsHeaderProps & {
  example?: Example
  /** The small screen with something over it, in place of `example`. */
  stage?: ReactNode
  /** What changes the look. */
  panel: ReactNode
  /** Sheets. */
  children?: ReactNode
}

/** A settings page that shows in small what its choices mean for guests. */
export const BrandingPage = ({ example, stage, panel, children, ...header }: Props) => (
  <main className={layout.page}>
    <SettingsHeader enableBack {...header} />
    <PictureEditor panel={panel} wide>
      {stage ?? <UIExample {...example} />}
    </PictureEditor>
    {children}
  </main>
)
