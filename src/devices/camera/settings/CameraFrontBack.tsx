import { useEffect, useState, useSyncExternalStore } from 'react'
import type { SlomoRates } from '../../../core/enums.ts'
import { updatePreferences, usePreferences } from '../../../core/preferences.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { getCamera, isCameraAway, type LiveCamera, onCamera } from '../../../platform/camera.ts'
import type { Side } from '../../../platform/cameraList.ts'
import { Icon } from '../../../ui/Icon.tsx'
import { Loader } from '../../../ui/Loader.tsx'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'
import { type Abilities, findRates, getIsoValues, getLenses, getShutterSpeeds, readAbilities } from '../abilities.ts'
import { adjust } from '../adjustCamera.ts'
import { correctISO, correctLens, correctRate, correctShutterSpeed } from '../corrections.ts'
import { useCamera } from '../useCamera.tsx'
import css from './CameraFrontBack.module.css'
import { PropertySelector } from './PropertySelector.tsx'
import { getProperties, type Property } from './properties.ts'

/** One of the booth's own cameras: its live picture, and over it what can be set. */
export function CameraFrontBack({ cameraDirection }: { cameraDirection: Side }) {
  const { t } = useTranslation()
  const { cameraComponent } = useCamera(cameraDirection, 'cover', false, false, true)
  const known = useKnown(cameraDirection)
  const { preferences } = usePreferences()
  const [isOpen, setOpen] = useState(true)
  const [picker, setPicker] = useState<Property>()
  const [showsPicker, setShowsPicker] = useState(false)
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

type Known = { camera?: LiveCamera; abilities: Abilities; highRates: readonly SlomoRates[] }

const nothing: Known = { abilities: {}, highRates: [] }

/** What a side's camera can do: nothing when it stays away, and undefined as long as that isn't certain. */
function useKnown(side: Side) {
  const camera = useSyncExternalStore(onCamera, getCamera)
  const isAway = useSyncExternalStore(onCamera, isCameraAway)
  const [known, setKnown] = useState(nothing)
  useEffect(() => {
    if (camera?.format.side !== side) return
    let isLeft = false
    learn(camera).then((next) => {
      if (isLeft) return
      correct(side, next)
      setKnown(next)
    })
    return () => {
      isLeft = true
    }
  }, [camera, side])
  if (!camera) return isAway ? nothing : undefined
  return known.camera === camera ? known : undefined
}

async function learn(camera: LiveCamera): Promise<Known> {
  const highRates = await findRates(camera)
  // A camera that was tried has forgotten how it stood.
  adjust()
  return { camera, abilities: readAbilities(camera), highRates }
}

/** Another camera may have been attached since the operator chose. */
function correct(side: Side, { camera, abilities, highRates }: Known) {
  correctLens(side, getLenses(abilities))
  correctRate(highRates)
  correctISO(getIsoValues(abilities))
  correctShutterSpeed(getShutterSpeeds(abilities, camera?.format.frameRate ?? 0))
}
