/*
 * Lets the operator try a grid size, a logo size and a sort order on a draft, `view`, that is kept
 * apart from the stored preferences. Each choice replaces one field of the draft, and Apply is
 * enabled while the draft differs from what is stored. Applying writes the draft as a whole and
 * then goes back after a short delay; closing goes back at once and drops it.
 */
import { useEffect, useState } from 'react'
import { after } from '../../core/clock.ts'
import { Size, Sort } from '../../core/enums.ts'
import {
  defaultPreferences,
  type Preferences,
  readPreferences,
  updatePreferences,
  useFromPreferences,
} from '../../core/preferences.ts'
import { getChangedValues } from '../../core/tree/changedValues.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { goBack } from '../../shell/navigation.ts'
import { SettingsHeader } from '../../ui/header/SettingsHeader.tsx'
import { useLayoutVariant } from '../../ui/layout.ts'
import layout from '../../ui/page/ScrollingPage.module.css'
import { SettingsFooter } from '../../ui/page/SettingsFooter.tsx'
import { useTapGuard } from '../../ui/touch/useTapGuard.ts'
import css from './AdjustGallery.module.css'
import { GridPicture, LogoPicture } from './pictures.tsx'
import { SelectOptionRow, SelectOptionSort } from './SelectOption.tsx'

/**
 * Narrows the preferences to the fields edited here, so that the comparison and the update touch
 * no others.
 */
const readView = ({ galleryGridSize, galleryLogoSize, gallerySortOrder }: Readonly<Preferences>) => ({
  galleryGridSize,
  galleryLogoSize,
  gallerySortOrder,
})

/** How the booth's own gallery lays out its files. Nothing is stored before the operator says so. */
export function AdjustGallery() {
  const { t } = useTranslation()
  const isLyingPhone = useLayoutVariant() === 'landscape'
  // Follows the preferences, unlike the draft: after applying, both are equal and the button is
  // disabled.
  const stored = useFromPreferences(readView)
  // The defaults come first and stored values override them, so a field that was never stored
  // still has a choice marked. Since `stored` lacks that field, Apply is enabled even before a
  // tap. The function runs at the first draw only, and later changes of the preferences leave the
  // draft alone.
  const [view, setView] = useState(() => readView({ ...defaultPreferences, ...readPreferences() }))
  const [applied, setApplied] = useState(false)
  // Close and Apply share this guard. A tap on Close just after Apply is ignored, which would
  // otherwise go back once and the timer below a second time.
  const guard = useTapGuard(1000)
  // The 200 ms leave the applied state on screen for a moment. What `after` returns is the
  // effect's cleanup, so leaving earlier drops the timer.
  useEffect(() => (applied ? after(200, goBack) : undefined), [applied])

  function applySettings() {
    updatePreferences(view)
    setApplied(true)
  }

  return (
    <main className={layout.page}>
      <SettingsHeader
        title={t('GALLERY_ADJUST_VIEW_TITLE')}
        smallerSize={isLyingPhone}
        enableClose
        onClose={() => guard(goBack)}
      />
      <div className={`${layout.body} ${css.body}`}>
        <SelectOptionRow
          title={t('GALLERY_ADJUST_GRID')}
          options={[
            { name: 'S', value: Size.S, picture: <GridPicture columns={4} /> },
            { name: 'M', value: Size.M, picture: <GridPicture columns={3} /> },
            { name: 'L', value: Size.L, picture: <GridPicture columns={2} /> },
            { name: 'X-Large', value: Size.XL, picture: <GridPicture columns={1} /> },
          ]}
          chosen={view.galleryGridSize}
          onChoose={(galleryGridSize) => setView({ ...view, galleryGridSize })}
        />
        <SelectOptionRow
          title={t('GALLERY_ADJUST_LOGO')}
          options={[
            { name: t('GALLERY_ADJUST_DEFAULT'), value: Size.D, picture: <LogoPicture width={32} /> },
            { name: t('GALLERY_ADJUST_SMALL'), value: Size.S, picture: <LogoPicture width={16} /> },
          ]}
          chosen={view.galleryLogoSize}
          onChoose={(galleryLogoSize) => setView({ ...view, galleryLogoSize })}
        />
        <SelectOptionSort
          title={t('GALLERY_ADJUST_SORT')}
          options={[
            { name: t('GALLERY_ADJUST_SORT_TIME'), value: Sort.RECENT },
            { name: t('GALLERY_ADJUST_SORT_GROUP'), value: Sort.GROUP },
          ]}
          chosen={view.gallerySortOrder}
          onChoose={(gallerySortOrder) => setView({ ...view, gallerySortOrder })}
        />
      </div>
      <SettingsFooter
        bottomButtonText={t('BTN_APPLY')}
        bottomButtonDisabled={Object.keys(getChangedValues(stored, view)).length === 0}
        bottomButtonPress={() => guard(applySettings)}
      />
    </main>
  )
}
