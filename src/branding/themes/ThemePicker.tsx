import { useEffect, useEffectEvent, useState } from 'react'
import { useAnswer } from '../../core/useAnswer.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { fileAddress } from '../../platform/files.ts'
import { Icon } from '../../ui/Icon.tsx'
import { Pick } from '../../ui/lists/Pick.tsx'
import { Picks } from '../../ui/lists/Picks.tsx'
import { LottiePlayer } from '../../ui/media/LottiePlayer.tsx'
import { builtInBackground, findBackground } from '../backgrounds/chooseBackground.ts'
import { isTheme, themeKey } from './paths.ts'
import { isSameTheme, type ThemePack } from './themePages.ts'

type Props = {
  title: string
  pack: ThemePack
  /** As the preferences name it. */
  usedTheme?: string | null
  /** Gets the theme's key; empty for the built-in look. */
  editValue: (theme: string) => void
  /** Told when the wait for the first themes begins and ends. */
  downloadingFiles: (downloading: boolean) => void
}

/** The themes on this device. Each time it opens it fetches the latest ones. */
export function ThemePicker({ title, pack, usedTheme, editValue, downloadingFiles }: Props) {
  const { t } = useTranslation()
  const [themes, setThemes] = useState<readonly string[]>([])

  const downloadAppThemes = useEffectEvent(async () => {
    const read = async () => {
      const titles = (await pack.list()).map(({ title }) => title).filter((title) => title !== 'Default')
      setThemes(titles.sort((one, other) => one.localeCompare(other)))
      return titles.length > 0
    }
    const isFirst = !(await read())
    if (isFirst) downloadingFiles(true)
    await pack.renew()
    await read()
    if (isFirst) downloadingFiles(false)
  })
  useEffect(() => {
    downloadAppThemes()
  }, [])

  return (
    <Picks title={title} many={themes.length > 3}>
      <Pick label={t('SETTINGS_APP_THEME_DEFAULT')} selected={!isTheme(usedTheme)} onPress={() => editValue('')}>
        <ThemePicture address={pack.picture('')} />
      </Pick>
      {themes.map((title) => (
        <Pick
          key={title}
          label={title}
          selected={isSameTheme(title, usedTheme)}
          onPress={() => editValue(themeKey(title))}
        >
          <ThemePicture address={pack.picture(themeKey(title))} />
        </Pick>
      ))}
    </Picks>
  )
}

/** Stands still: ten that play would hold up the small screen. */
function ThemePicture({ address }: { address: string }) {
  const found = useAnswer(findBackground, address)
  if (!found) return null
  if (found === builtInBackground) return <Icon name="palette" size={28} />
  return found.includes('json') ? (
    <LottiePlayer source={found} resizeMode="cover" />
  ) : (
    <img src={fileAddress(found)} alt="" />
  )
}
