import { type MouseEvent, useState } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import { SettingsHeader } from '../../ui/header/SettingsHeader.tsx'
import { RowList } from '../../ui/lists/RowList.tsx'
import layout from '../../ui/page/ScrollingPage.module.css'
import { SettingsFooter } from '../../ui/page/SettingsFooter.tsx'
import { CategoryPanel, toggleCategory } from '../catalogue/CategoryPanel.tsx'
import css from './LibraryModal.module.css'
import type { PromptCategory } from './prompts.ts'
import { ScrollIndicator } from './ScrollIndicator.tsx'

type Props = {
  showModal: boolean
  library?: readonly PromptCategory[]
  setNewPrompt: (prompt: string) => void
  closeModal: () => void
}

/**
 * Ready-made prompts, over the page that wants one, which also hides it. As long as the page draws it, it comes back with the
 * categories that were chosen.
 */
export function LibraryModal({ showModal, library = [], setNewPrompt, closeModal }: Props) {
  const { t } = useTranslation()
  const [chosen, setChosen] = useState<readonly string[]>([])
  const [showsCategories, setShowsCategories] = useState(false)
  const [selected, setSelected] = useState('')
  if (!showModal && selected) setSelected('')
  if (!showModal) return null

  const categories = library.map(({ id, title }) => ({ key: String(id), title }))
  const rows = library
    .filter(({ id }) => !chosen.length || chosen.includes(String(id)))
    .flatMap(({ id, title, prompts }) => prompts.map(({ prompt }, index) => ({ key: `${id} ${index}`, title, prompt })))

  function hideCategories(event: MouseEvent) {
    event.stopPropagation()
    setShowsCategories(false)
  }

  return (
    <div className={`${css.library} ${layout.outside}`}>
      <SettingsHeader
        title={t('SETTINGS_AI_PROMPT_LIBRARY')}
        subtitle={t('SETTINGS_PHOTO_AI')}
        enableClose
        onClose={closeModal}
      />
      <CategoryPanel
        categories={categories}
        chosen={chosen}
        onChoose={(key) => setChosen(toggleCategory(chosen, key, categories.length))}
        open={showsCategories}
        onToggle={() => setShowsCategories(!showsCategories)}
      />
      <div className={css.prompts} onClickCapture={showsCategories ? hideCategories : undefined}>
        {/* Another choice of categories begins at its top. */}
        <ScrollIndicator key={chosen.join()}>
          <RowList
            rows={rows}
            rowHeight={110}
            endSpace={160}
            drawRow={({ title, prompt }) => (
              <button
                type="button"
                className={css.card}
                aria-pressed={prompt === selected}
                onClick={() => setSelected(prompt === selected ? '' : prompt)}
              >
                <small>{title}</small>
                {prompt}
              </button>
            )}
          />
        </ScrollIndicator>
      </div>
      <SettingsFooter
        transparentBackground
        sideBySide
        topButtonText={t('SETTINGS_AI_PHOTO_CONFIRM')}
        topButtonPress={() => setNewPrompt(selected)}
        topButtonDisabled={!selected}
        bottomButtonText={t('SESSION_OVERLAY_SELECTOR_CLOSE')}
        bottomButtonPress={closeModal}
        bottombuttonAltStyle
      />
    </div>
  )
}
