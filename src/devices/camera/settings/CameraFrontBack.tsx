/*
 * Shows one built-in camera's live picture with a foldable panel of settings over it. The
 * abilities learned from the open camera and the stored preferences together give the rows.
 * Tapping a row puts its property into the picker, and confirming the wheel turns the chosen value
 * into a change of the preferences.
 */
import { useState } from 'react'
import { updatePreferences, usePreferences } from '../../../core/preferences.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import type { Side } from '../../../platform/devices/cameraList.ts'
import { Icon } from '../../../ui/Icon.tsx'
import { Loader } from '../../../ui/Loader.tsx'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'
import { useCamera } from '../useCamera.tsx'
import css from './CameraFrontBack.module.css'
import { PropertySelector } from './PropertySelector.tsx'
import { getProperties, type Property } from './properties.ts'
import { useAbilities } from './useAbilities.ts'

/** One of the booth's own cameras: its live picture, and over it what can be set. */
export function CameraFrontBack({ cameraDirection }: { cameraDirection: Side }) {
  const { t } = useTranslation()
  const { cameraComponent } = useCamera(cameraDirection, 'cover', false, false, true)
  const known = useAbilities(cameraDirection)
  const { preferences } = usePreferences()
  const [isOpen, setOpen] = useState(true)
  const [picker, setPicker] = useState<Property>()
  // Kept apart from `picker`: closing only turns this to false, so the sheet stays mounted with
  // its title and options.
  const [showsPicker, setShowsPicker] = useState(false)
  // Empty until both abilities and preferences are there. For a camera that stays away the
  // abilities are known but empty, which still gives the rate row, with 30 as its single option
  // and therefore disabled.
  const properties =
    known && preferences ? getProperties(cameraDirection, known.abilities, known.highRates, preferences) : []

  return (
    <div className={css.camera}>
      {cameraComponent() ?? (known ? null : <Loader />)}
      {known && (
        <section
          className={`${css.controls} ${isOpen ? css.open : ''} ${preferences?.showAppAnimations ? css.animated : ''}`}
        >
          <button type="button" className={css.toggle} aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
            {t(isOpen ? 'SETTINGS_HIDE_CAMERA_CONTROLS' : 'SETTINGS_SHOW_CAMERA_CONTROLS')}
            <Icon name="arrow" size={20} />
          </button>
          <div className={css.rows} inert={!isOpen}>
            <div>
              {properties.map((property) => (
                <PropertySelector
                  key={property.title}
                  {...property}
                  disableOnPress={property.options.length < 2}
                  onPress={() => {
                    // Keeps the property as it was at the tap. Rows computed later don't change
                    // the options or the chosen value of an open sheet.
                    setPicker(property)
                    setShowsPicker(true)
                  }}
                />
              ))}
            </div>
          </div>
        </section>
      )}
      {picker && (
        <SettingsBottomSheet
          show={showsPicker}
          scrollWheel
          title={picker.wheelTitle ?? picker.title}
          options={picker.options}
          value={picker.chosen}
          buttonText={t('BTN_DONE')}
          onConfirm={(value) => updatePreferences(picker.save(String(value)))}
          onClose={() => setShowsPicker(false)}
        />
      )}
    </div>
  )
}
