import { useState } from 'react'
import { date } from '../../core/clock.ts'
import { NEW_API_KALVION_PROD } from '../../core/constants.ts'
import { readPreferences } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { assetPath } from '../../platform/files.ts'
import type { PageProps } from '../../settings/registry.ts'
import { Covered } from '../../ui/Covered.tsx'
import { CapsuleButton } from '../../ui/page/CapsuleButton.tsx'
import { SettingsFooter } from '../../ui/page/SettingsFooter.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { addPictures } from '../addPictures.ts'
import { LibraryModal } from '../maker/LibraryModal.tsx'
import css from '../maker/MakerPage.module.css'
import { MakerPage } from '../maker/MakerPage.tsx'
import { PromptField } from '../maker/PromptField.tsx'
import { pickPrompt, usePromptsLibrary } from '../maker/prompts.ts'
import { useGeneration } from '../maker/useGeneration.tsx'
import { awaitJob, customIdFilter, postAIFilter } from '../workflows.ts'
import { followSeed, type Seeding } from './seeds.ts'

/** Makes a style from words. Once it has a name, guests can choose it. */
export function PhotoAIGenerateFilter(props: PageProps) {
  const { t } = useTranslation()
  const { library, pool } = usePromptsLibrary()
  const { picture, isNew, isBusy, generate, add, sheets } = useGeneration('SETTINGS_AI_ADDING_CUSTOM_FILTERS')
  const [prompt, setPrompt] = useState('')
  const [seeding, setSeeding] = useState<Seeding>({ isEdited: false })
  const [open, setOpen] = useState<'name' | 'library'>()
  const close = () => setOpen(undefined)

  function change(text: string) {
    if (picture && text !== prompt) setSeeding(followSeed(seeding, 'edited'))
    setPrompt(text)
  }

  async function generateFilter() {
    const next = followSeed(seeding, 'generates')
    setSeeding(next)
    if (await generate((signal) => tryFilter(prompt, next.seed, signal))) setSeeding(followSeed(next, 'made'))
  }

  return (
    <>
      <Covered when={open === 'library'}>
        <MakerPage
          {...props}
          picture={picture}
          sample={assetPath('img/ai_preview/filter.png')}
          footer={
            !isBusy && (
              <SettingsFooter
                sideBySide
                topButtonText={t('SETTINGS_AI_ADD_CUSTOM_FILTER')}
                topButtonPress={() => setOpen('name')}
                topButtonDisabled={!isNew || !prompt}
                topbuttonAltStyle
                bottomButtonText={t('SETTINGS_AI_GENERATE')}
                bottomButtonPress={generateFilter}
                bottomButtonDisabled={!prompt}
              />
            )
          }
          sheets={
            <>
              <SettingsBottomSheet
                inputField
                value=""
                title={t('SETTINGS_AI_NAME_FILTER')}
                buttonText={t('SETTINGS_AI_ADD_CUSTOM_FILTER')}
                show={open === 'name'}
                onConfirm={(name) =>
                  add(addFilter(picture, { prompt, name, seed: seeding.seed }), 'SETTINGS_AI_ADDED_CUSTOM_FILTER')
                }
                onClose={close}
              />
              {sheets}
            </>
          }
        >
          <div className={css.capsules}>
            <CapsuleButton
              icon="random"
              text={t('SETTINGS_AI_RANDOM_PROMPT')}
              disabled={!pool.length}
              onPress={() => change(pickPrompt(pool, prompt))}
            />
            <CapsuleButton
              icon="library"
              text={t('SETTINGS_AI_PROMPT_LIBRARY')}
              disabled={!library.length}
              onPress={() => setOpen('library')}
            />
          </div>
          <p className={css.note}>{t('SETTINGS_AI_RANDOM_FILTER_WARNING')}</p>
          <PromptField
            title={t('SETTINGS_AI_CUSTOM_FILTER_DESC')}
            help={t('SETTINGS_AI_CUSTOM_FILTER_PROMPT_EXPL')}
            placeholder={t('SETTINGS_AI_CUSTOM_FILTER_PROMPT')}
            value={prompt}
            onChange={change}
          />
        </MakerPage>
      </Covered>
      <LibraryModal
        showModal={open === 'library'}
        library={library}
        setNewPrompt={(text) => {
          change(text)
          close()
        }}
        closeModal={close}
      />
    </>
  )
}

/** Shows the filter on a sample portrait. */
async function tryFilter(prompt: string, seed: number | undefined, signal: AbortSignal) {
  const { eventID, eventToken, env } = readPreferences()
  const job = await postAIFilter({
    eventId: eventID,
    userToken: eventToken,
    filterId: customIdFilter,
    width: 800,
    height: 800,
    enableFaceswap: false,
    images: ['custom-filter-preview.jpg'],
    options: { localImage: true, debug: env !== NEW_API_KALVION_PROD, seed, prompt },
  })
  const reply = await awaitJob(job, signal)
  return typeof reply === 'object' ? reply.image : undefined
}

type Filter = { prompt: string; name: string; seed?: number }

function addFilter(picture: string, { prompt, name, seed }: Filter) {
  const fileName = `${readPreferences().eventID}_photoai_${date().getTime()}.${picture.split('.').at(-1)}`
  return addPictures([{ key: 'customize_filters_custom_filter_files', file: { uri: picture, name: fileName } }], {
    list: 'customize_filters_custom_filter_prompts',
    describe: ([id]) => ({ id, prompt, name, seed: String(seed ?? '') }),
  })
}
