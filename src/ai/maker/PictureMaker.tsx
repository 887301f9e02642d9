import { useState } from 'react'
import type { Size } from '../../core/media/boxes.ts'
import type { UploadResult } from '../../event/uploads/fileSettings.ts'
import { type TextKey, useTranslation } from '../../i18n/i18n.ts'
import { assetPath } from '../../platform/files.ts'
import type { PageProps } from '../../settings/registry.ts'
import { CapsuleButton } from '../../ui/page/CapsuleButton.tsx'
import { SettingsFooter } from '../../ui/page/SettingsFooter.tsx'
import { SettingsTabMenu } from '../../ui/page/SettingsTabMenu.tsx'
import { type TemplateFormat, TemplateFormats } from '../../ui/page/TemplateFormats.tsx'
import { SettingsRowSwitch } from '../../ui/rows/SettingsRowSwitch.tsx'
import type { AIImageResult } from '../pictures.ts'
import pieces from './MakerPage.module.css'
import { MakerPage } from './MakerPage.tsx'
import css from './PictureMaker.module.css'
import { PromptField } from './PromptField.tsx'
import { type PromptLibrary, pickPrompt, usePromptPool } from './prompts.ts'
import { useGeneration } from './useGeneration.tsx'

/** Something that the AI makes of words alone. */
export type PictureKind = {
  /** Its name, for its tab if there are several kinds. */
  label: TextKey
  title: TextKey
  help: TextKey
  /** In the folder of samples. */
  sample: string
  library: PromptLibrary
  /** Whether the operator decides if faces are replaced. */
  asksForFaces?: boolean
  make: (prompt: string, height: number, width: number, changeFaces: boolean) => Promise<AIImageResult>
  /** Adds it to the event. */
  add: (picture: Made) => Promise<UploadResult | undefined>
}

/** `prompt` is what the operator's field says by now, `source` what the picture was made of. */
export type Made = { file: string; prompt: string; source: string }

type Props = PageProps & {
  /** One tab each, if there are several. */
  kinds: readonly [PictureKind, ...PictureKind[]]
  add: TextKey
  adding: TextKey
  enableFavorite?: boolean
}

const sizes: Readonly<Record<TemplateFormat, Size>> = {
  Portrait: { width: 512, height: 768 },
  Landscape: { width: 768, height: 512 },
  Square: { width: 768, height: 768 },
}

/** Where operators describe a picture, let the AI make it, and add it to the event. */
export function PictureMaker({ kinds, add, adding, ...page }: Props) {
  const { t } = useTranslation()
  const [kind, setKind] = useState(kinds[0])
  const [prompt, setPrompt] = useState('')
  const [source, setSource] = useState('')
  const [format, setFormat] = useState<TemplateFormat>('Portrait')
  const [changeFaces, setChangeFaces] = useState(true)
  const pool = usePromptPool(kind.library)
  const made = useGeneration(adding)

  function open(next: PictureKind) {
    if (next === kind) return
    setKind(next)
    setPrompt('')
    made.drop()
  }

  function generate() {
    const { width, height } = sizes[format]
    setSource(prompt)
    made.generate(async () => (await kind.make(prompt, height, width, changeFaces)).image)
  }

  const footer = !made.isBusy && (
    <SettingsFooter
      sideBySide
      topButtonText={t(add)}
      topbuttonAltStyle
      topButtonDisabled={!made.isNew}
      topButtonPress={() => made.add(kind.add({ file: made.picture, prompt, source }), 'SETTINGS_AI_CUSTOM_ADDED')}
      bottomButtonText={t('SETTINGS_AI_GENERATE')}
      bottomButtonDisabled={!prompt}
      bottomButtonPress={generate}
    />
  )
  const tabs = kinds.length > 1 && (
    <SettingsTabMenu
      menuItems={kinds.map(({ label }) => ({ label: t(label), value: label }))}
      activeTab={kind.label}
      activeItemChanged={(label) => open(kinds.find((kind) => kind.label === label) ?? kind)}
      noHorizontalPadding
    />
  )

  return (
    <MakerPage
      {...page}
      tabs={tabs}
      picture={made.picture}
      sample={assetPath(`img/ai_preview/${kind.sample}`)}
      footer={footer}
      sheets={made.sheets}
    >
      <div className={pieces.capsules}>
        <CapsuleButton
          icon="random"
          text={t('SETTINGS_AI_RANDOM_PROMPT')}
          onPress={() => setPrompt(pickPrompt(pool, prompt))}
        />
      </div>
      <PromptField
        title={t(kind.title)}
        help={t(kind.help)}
        placeholder={t('SETTINGS_AI_WRITE_PROMPT')}
        value={prompt}
        onChange={setPrompt}
      />
      <div className={css.choices}>
        {kind.asksForFaces && (
          <SettingsRowSwitch
            title={t('SETTINGS_AI_FACE_REPLACEMENT')}
            value={changeFaces}
            onToggle={() => setChangeFaces(!changeFaces)}
          />
        )}
        <h2>{t('SETTINGS_AI_CHOOSE_FORMAT')}</h2>
        <TemplateFormats selectedFormat={format} setSelectedFormat={setFormat} />
      </div>
    </MakerPage>
  )
}
