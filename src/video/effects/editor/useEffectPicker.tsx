/*
 * Lets people choose an effect from a sheet and adds it, or shows a second sheet with the reason
 * why it can't be added. Both the sheet and callers go through `addEffect`, so a refusal is shown
 * in the same way for either. `insertFilter` decides; this hook only keeps which sheet is open.
 * The caller has to draw `sheets`, or neither choosing nor a refusal can be seen.
 */
import { useState } from 'react'
import { KalvionSessionType } from '../../../core/enums.ts'
import { VideoEffect, videoEffectsAvailable } from '../../../core/media/videoEffects.ts'
import { type TextKey, useTranslation } from '../../../i18n/i18n.ts'
import { config } from '../../../platform/config.ts'
import { open } from '../../../platform/internet/links.ts'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'
import { chosenValue } from '../../../ui/sheet/selection.ts'
import { effectName } from '../effectName.ts'
import { insertFilter, type Refusal } from '../lists.ts'

/**
 * Adds effects to films that will be so many seconds long. `addEffect` answers the new entry's id, or says why there is
 * none. The page draws `sheets`.
 */
export function useEffectPicker(sessionType: KalvionSessionType, duration: number) {
  const { t } = useTranslation()
  const [isChoosing, setChoosing] = useState(false)
  // Undefined means that there is nothing to tell. The codes are all above zero, so a plain check
  // for truth is enough to show the sheet.
  const [refusal, setRefusal] = useState<Refusal>()
  const close = () => setRefusal(undefined)

  function addEffect(effect: VideoEffect) {
    const added = insertFilter(sessionType, effect, duration)
    // A number is a refusal, anything else the new entry. After a refusal the caller gets
    // undefined, while the sheet tells the reason.
    if (typeof added !== 'number') return added.id
    setRefusal(added)
  }

  const sheets = (
    <>
      <SettingsBottomSheet
        title={t('SETTING_VIDEO_ADD_EFFECT')}
        subtitle={t('SETTING_VIDEO_CHOOSE_EFFECT_SUBTITLE')}
        options={listEffects(sessionType).map(({ key, title }) => ({ label: effectName(title), value: key }))}
        resetValue
        show={isChoosing}
        onClose={() => setChoosing(false)}
        onConfirm={(choice) => {
          // The sheet works with keys but `addEffect` wants the title, so the choice is looked up
          // again. If no effect has that key, nothing is added.
          const effect = videoEffectsAvailable.find(({ key }) => key === chosenValue(choice))
          if (effect) addEffect(effect.title)
        }}
      />
      <SettingsBottomSheet
        alert
        title={t('ALERT_ERROR')}
        value={refusal && t(reasons[refusal]).replace('[[filtername]]', t('SETTING_VIDEO_EFFECT_OVERLAY'))}
        buttonText={t('SETTING_VIDEO_MORE_INFO_ERROR')}
        show={!!refusal}
        onClose={close}
        onConfirm={() => open(config.KNOWLEDGE_BASE_URL)}
      />
    </>
  )
  return { addEffect, chooseEffect: () => setChoosing(true), sheets }
}

/** Only slow motion has a timing. */
const listEffects = (sessionType: KalvionSessionType) =>
  videoEffectsAvailable.filter(
    ({ title }) => title !== VideoEffect.SLOMO_TIMING || sessionType === KalvionSessionType.slomo,
  )

/**
 * The record type demands a text for each code, so a new refusal without one doesn't compile.
 */
const reasons: Record<Refusal, TextKey> = {
  400: 'SETTING_VIDEO_ERROR_UNDEFINED',
  410: 'SETTING_VIDEO_ERROR_MAX_EFFECT',
  420: 'SETTING_VIDEO_ERROR_ALREADY_EFFECT',
  430: 'SETTING_VIDEO_ERROR_CANNOT_ADD_SAME_EFFECT',
}
