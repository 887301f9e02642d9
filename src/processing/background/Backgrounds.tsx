import { useFromPreferences } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { fileAddress } from '../../platform/files.ts'
import { FlatListItem } from '../../ui/lists/FlatListItem.tsx'
import { BackgroundOptions } from './BackgroundOptions.tsx'
import css from './Backgrounds.module.css'
import { BackgroundTile } from './BackgroundTile.tsx'
import type { BackgroundFileEntry } from './backgroundFiles.ts'

type Props = {
  backgroundFiles: readonly BackgroundFileEntry[]
  /** The path of the chosen one; empty for none. */
  selectedBackground: string
  /** In its place those that are chosen together, for the photos of a strip. */
  multipleBackgrounds?: readonly string[] | null
  /** Learns of every tap on a tile. Without a background the path is empty. */
  editValue: (path: string, isCustom: boolean) => void
  /** Only the backgrounds themselves. */
  hideOptions?: boolean
  hideLabels?: boolean
  title?: string
  /** Runs downwards. */
  landscape?: boolean
  setShowRandomBackgroundOptions?: () => void
}

/** The backgrounds to choose from. The size of a tile is the style `--tile` of whoever shows them. */
export function Backgrounds({ backgroundFiles, selectedBackground, multipleBackgrounds, ...props }: Props) {
  const { editValue, hideOptions, hideLabels, title, landscape, setShowRandomBackgroundOptions } = props
  const { t } = useTranslation()
  const isRandom = useFromPreferences(({ selectedPhotoFilters }) => {
    const { random, randomFixed } = selectedPhotoFilters.backgroundGallery
    return random || randomFixed
  })
  const selected = multipleBackgrounds ?? [selectedBackground]

  return (
    <section className={`${css.backgrounds} ${landscape ? css.column : ''}`}>
      {title && <h2>{title}</h2>}
      <div className={css.tiles}>
        {!hideOptions && (
          <BackgroundOptions
            isNone={selectedBackground === '' && !isRandom}
            isRandom={isRandom}
            canBeRandom={backgroundFiles.length > 0}
            onNone={() => editValue('', false)}
            onRandom={setShowRandomBackgroundOptions}
          />
        )}
        {backgroundFiles.map(({ path, name, nr, size }) => {
          const isCustom = size === undefined
          return (
            <FlatListItem key={path} stays>
              <BackgroundTile
                label={isCustom ? `${t('PHOTO_EFFECT_CUSTOM')} ${nr}` : name.replace('.png', '')}
                hideLabel={hideLabels}
                selected={(hideOptions || !isRandom) && selected.includes(path)}
                onPress={() => editValue(path, isCustom)}
              >
                <img src={fileAddress(path)} alt="" loading="lazy" decoding="async" />
              </BackgroundTile>
            </FlatListItem>
          )
        })}
      </div>
    </section>
  )
}
