/*
 * Provides the editing of the advertisement film together with the number of slides between two
 * showings. `edit` turns a row into an action that remembers the film and opens the sheet;
 * confirming there saves the number first and then the file. A number out of range stops both and
 * keeps the sheet open.
 */
import { useState } from 'react'
import { useFromPreferences } from '../../core/preferences.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { t, useTranslation } from '../../i18n/i18n.ts'
import { saveFiles } from '../../settings/files/changeFiles.ts'
import { FileEditor } from '../../settings/files/FileEditor.tsx'
import type { OneFile } from '../../settings/files/fileSetting.ts'
import type { Edit } from '../../settings/page/editors.ts'
import { BottomSheetNumberRows } from '../../ui/sheet/editors/BottomSheetNumberRows.tsx'
import { readTelevision } from '../modes.ts'
import { fileOf } from './rows.ts'
import css from './useAdvertisement.module.css'

/** Where nobody has said yet how many slides come between two advertisements. */
const USUAL = 5

/** A film that plays between the slides, and how often it does. `edit` opens its sheet, which the page draws. */
export function useAdvertisement() {
  useTranslation()
  // With `||` a stored 0 counts as nothing said, just like a missing value, and becomes 5.
  const stored = useFromPreferences((now) => readTelevision(now).advertisementAfterSlides) || USUAL
  const [film, setFilm] = useState<OneFile & { amountKey: string }>()
  const [isOpen, setOpen] = useState(false)
  // Undefined until the operator changes the number. From then on it goes before the stored one,
  // even as 0, which `??` lets through and `isPossible` refuses.
  const [typed, setTyped] = useState<number>()
  const slides = typed ?? stored
  const isPossible = slides >= 1 && slides <= 5

  const edit: Edit = (row, _, now) => () => {
    const advice = t('EXTERNAL_SCREEN_ADVERTISEMENT_UPLOAD_DESCRIPTION')
    // The number is stored under a key made from the row's own: a row "film" would give
    // "film_after_slides".
    setFilm({ ...fileOf(row, now), advice, amountKey: `${row.key}_after_slides` })
    // Forgets a number typed in an earlier opening, so the sheet starts from the stored one.
    setTyped(undefined)
    setOpen(true)
  }

  // Closing only lowers `isOpen`. `film` stays set, so the sheet remains mounted once a film has
  // been opened.
  const sheet = film && (
    <FileEditor
      setting={film}
      show={isOpen}
      save={(chosen) => {
        // With 0 or 6 neither the number nor the file is saved, and `onClose` then leaves the
        // sheet open.
        if (!isPossible) return undefined
        dataUploader([{ key: film.amountKey, val: slides }])
        return saveFiles(film, chosen)
      }}
      // It stays, with the film that was chosen, until the number is right.
      onClose={(confirmed) => setOpen(confirmed && !isPossible)}
      extraField={
        <>
          <div className={css.slides}>
            <BottomSheetNumberRows
              options={[{ typeTitle: t('EXTERNAL_SCREEN_ADVERTISEMENT_SLIDES_TITLE'), value: slides }]}
              noAutoFocus
              onChange={(_, value) => setTyped(value)}
            />
            {t('EXTERNAL_SCREEN_ADVERTISEMENT_SLIDES')}
          </div>
          {!isPossible && (
            <p role="alert" className={css.error}>
              {t('EXTERNAL_SCREEN_ADVERTISEMENT_SLIDES_ERROR_TEXT')}
            </p>
          )}
        </>
      }
    />
  )
  return { edit, sheet }
}
