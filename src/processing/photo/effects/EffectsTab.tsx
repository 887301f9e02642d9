/*
 * Lets the user switch photo effects on and off in a sheet, and opens an editor for one of them.
 * PhotoFrame gets one of two sets of props: those for adjusting while `editing` is set, otherwise
 * those for choosing. An edit lives in local state, where the step buttons, the panel and the
 * sample picture share it. It goes to dataUploader only when it is confirmed.
 */
import { useState } from 'react'
import { usePreference } from '../../../core/preferences.ts'
import { dataUploader } from '../../../event/sync/dataUploader.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { resetMenu } from '../../../settings/page/editors.ts'
import { useEditors } from '../../../settings/page/useEditors.tsx'
import { Pick } from '../../../ui/editor/Pick.tsx'
import { Picks } from '../../../ui/editor/Picks.tsx'
import { Icon } from '../../../ui/Icon.tsx'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'
import { EffectPanel } from './EffectPanel.tsx'
import { type Editing, openEditor } from './editing.ts'
import {
  type Effect,
  effectNames,
  effects,
  isEditable,
  loadEffectOptions,
  resetToDefault,
  saveEditingEffect,
  saveSelectedEffects,
} from './effects.ts'
import { type Frame, PhotoFrame } from './PhotoFrame.tsx'
import { StepsRow } from './StepsRow.tsx'

/** Chooses the effects of photos, and adjusts one at a time. */
export function EffectsTab({ frame }: { frame: Frame }) {
  const { t } = useTranslation()
  const filters = usePreference('selectedPhotoFilters')
  const [editing, setEditing] = useState<Editing>()
  const [choosingEffects, setChoosingEffects] = useState(false)
  const closeSheet = () => setChoosingEffects(false)
  const { follow, sheets } = useEditors()
  const closeEditor = () => setEditing(undefined)

  // Undefined while no editor is open, so that `adjusting ?? choosing` below falls back to the
  // choice of effects.
  const adjusting = editing && {
    title: t(effects[editing.now.effect].text),
    header: {
      onClose: closeEditor,
      enableConfirm: true,
      // Closing drops the edit, while confirming first uploads the value that is now shown. Steps
      // that were undone are not sent.
      onConfirm() {
        dataUploader(saveEditingEffect(editing.now))
        closeEditor()
      },
    },
    row: <StepsRow editing={editing} onChange={setEditing} />,
    edited: editing.now,
    panel: <EffectPanel editing={editing} onChange={setEditing} />,
  }
  const choosing = {
    title: t('PHOTO_ADD_PHOTO_EFFECTS'),
    subtitle: t('SETTINGS_PHOTO_EFFECTS'),
    header: {
      enableFavorite: true,
      enableMore: true,
      onMore: () => follow(resetMenu(t('SETTINGS_PHOTO_EFFECTS'), resetToDefault())),
    },
    panel: (
      <Picks title={t('PHOTO_EFFECT_CHOOSE_METHOD')}>
        <Pick label={t('PHOTO_EFFECT_EDIT')} onPress={() => setChoosingEffects(true)}>
          <Icon name="manage" size={28} />
        </Pick>
      </Picks>
    ),
  }

  const toOption = (effect: Effect) => ({
    label: t(effects[effect].text),
    value: effect,
    extraMenu: isEditable(effect),
    toggleOffAllowed: true,
  })
  return (
    <PhotoFrame frame={frame} {...(adjusting ?? choosing)}>
      <SettingsBottomSheet
        multiSelect
        title={t('PHOTO_EFFECT_TITLE')}
        subtitle={t('PHOTO_EFFECT_SUBTITLE')}
        buttonText={t('BTN_DONE')}
        options={effectNames.map(toOption)}
        value={loadEffectOptions(filters).map(toOption)}
        show={choosingEffects}
        onClose={closeSheet}
        onExtraMenuPress={({ value }) => {
          // The sheet's visibility is a state of its own, so it would stay open over the editor if
          // it weren't closed here.
          closeSheet()
          const effect = value as Effect
          // The check also narrows the type, since openEditor takes only the effects that Edited
          // covers.
          if (isEditable(effect)) setEditing(openEditor(effect, filters))
        }}
        onConfirm={(chosen) => {
          // The current filters go along with the new choice, so that effects which stay on can
          // keep their strength.
          dataUploader(
            saveSelectedEffects(
              filters,
              chosen.map(({ value }) => value as Effect),
            ),
          )
        }}
      />
      {sheets}
    </PhotoFrame>
  )
}
