/*
 * Shows the built-in background beside the portrait-sized frames of all listed themes. The list
 * starts empty and fills after the pack has been fetched.
 */
import { useEffect, useState } from 'react'
import css from '../../ui/gallery/pages.module.css'
import { Background } from '../backgrounds/Background.tsx'
import { getAllThemes, type ThemePackEntry, unzipThemes } from './pack.ts'
import { background, themeKey } from './paths.ts'

/** The built-in background, and those of the themes as soon as they have arrived. */
export default function Themes() {
  const [themes, setThemes] = useState<ThemePackEntry[]>([])
  useEffect(() => {
    // The answer of `unzipThemes` is ignored: after a failed download, the themes that are already
    // on the device are listed all the same.
    unzipThemes().then(getAllThemes).then(setThemes)
  }, [])
  return (
    <main className={`${css.page} ${css.body}`}>
      <div className={css.states}>
        <div className={css.screen}>
          <Background relative />
        </div>
        {themes.map(({ title }) => (
          <div key={title} className={css.screen}>
            <Background relative usedBg={background(themeKey(title), false, false)} />
          </div>
        ))}
      </div>
    </main>
  )
}
