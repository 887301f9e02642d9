import { useEffect, useEffectEvent, useState } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import { Pick, PickPicture } from '../../ui/editor/Pick.tsx'
import { Picks } from '../../ui/editor/Picks.tsx'
import { Icon } from '../../ui/Icon.tsx'
import { builtInBackground, findBackground } from '../backgrounds/chooseBackground.ts'
import { themeKey } from './paths.ts'
import { isSameTheme, type ThemePack } from './themePages.ts'

type Props = {
  title: string
  pack: ThemePack
  /** As the preferences name it. */
  usedTheme?: string | null
  /** Gets the theme's key; empty for the built-in look. */
  editValue: (theme: string) => void
  /** Told of the wait for the first themes, and when more of them have arrived. */
  downloadingFiles: (downloading: boolean) => void
}

/** The built-in look and the themes on this device. Each time it opens it fetches the latest ones. */
export function ThemePicker({ title, pack, usedTheme, editValue, downloadingFiles }: Props) {
  const { t } = useTranslation()
  const [tiles, setTiles] = useState<readonly ThemeTile[]>([])

  const downloadAppThemes = useEffectEvent(async () => {
    const before = await listTiles(pack)
    const isFirst = before.length === 1
    setTiles(before)
    if (isFirst) downloadingFiles(true)
    await pack.renew()
    const now = await listTiles(pack)
    setTiles(now)
    // Who comes back while a pack is being unpacked has found half of it.
    if (isFirst || JSON.stringify(now) !== JSON.stringify(before)) downloadingFiles(false)
  })
  useEffect(() => {
    downloadAppThemes()
  }, [])

  return (
    <Picks title={title} many={tiles.length > 8}>
      {tiles.map(({ title, picture }) => (
        <Pick
          key={title}
          label={title || t('SETTINGS_APP_THEME_DEFAULT')}
          selected={isSameTheme(title, usedTheme)}
          onPress={() => editValue(themeKey(title))}
        >
          {picture === builtInBackground ? <Icon name="palette" size={28} /> : <PickPicture file={picture} />}
        </Pick>
      ))}
    </Picks>
  )
}

/** The built-in look has no title. */
type ThemeTile = { title: string; picture: string }

async function listTiles(pack: ThemePack): Promise<ThemeTile[]> {
  const titles = (await pack.list()).map(({ title }) => title).filter((title) => title !== 'Default')
  titles.sort((one, other) => one.localeCompare(other))
  return Promise.all(
    ['', ...titles].map(async (title) => ({ title, picture: await findBackground(pack.picture(themeKey(title))) })),
  )
}
