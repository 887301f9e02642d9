/*
 * Renders the page on which an operator arranges the effects of one session type's films,
 * switching between tools for the whole film and a panel for a single effect. Stored preferences
 * are the source: readFilters derives the timeline from them, while the page itself keeps ids and
 * open flags. The id picked on the timeline is looked up in the current list on each render, and
 * header, panel and removal question follow from whether it is found. The panel stores its own
 * changes, so confirming in the header closes it and calls sendFilters for the session type.
 */
import { useState } from 'react'
import { KalvionSessionType } from '../../../core/enums.ts'
import { VideoEffect } from '../../../core/media/videoEffects.ts'
import { useFromPreferences, usePreference } from '../../../core/preferences.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import type { PageProps } from '../../../settings/registry.ts'
import { SettingsHeader } from '../../../ui/header/SettingsHeader.tsx'
import layout from '../../../ui/page/ScrollingPage.module.css'
import { SettingsTabMenu } from '../../../ui/page/SettingsTabMenu.tsx'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'
import { AudioOptions } from '../../music/AudioOptions.tsx'
import { effectName } from '../effectName.ts'
import { GalleryHint } from '../gallery/GalleryHint.tsx'
import { deleteFilter, sendFilters } from '../lists.ts'
import { PresetComponent } from '../presets/PresetComponent.tsx'
import { VideoClips } from './clips/VideoClips.tsx'
import { type FilmType, readFilters, tabs } from './filters.ts'
import { PreviewButton } from './PreviewButton.tsx'
import { EffectComponent } from './panel/EffectComponent.tsx'
import { SwitchSelector } from './timeline/SwitchSelector.tsx'
import { useEffectPicker } from './useEffectPicker.tsx'
import { useTab } from './useTab.ts'
import css from './VideoEffectsSettings.module.css'

/** Builds the effects of each session type's films on a timeline. */
export function VideoEffectsSettings({ search, ...page }: PageProps) {
  const { t } = useTranslation()
  const [type, openTab] = useTab(search?.key)
  // Derived for the open tab, so a switch of type yields another list, other sounds and another
  // film length from the same preferences.
  const filters = useFromPreferences((preferences) => readFilters(type, preferences))
  // Planned clips exist for video films alone; with the preference on, the other three tabs still
  // leave out their heading and list.
  const hasClips = usePreference('multiVideo') && type === KalvionSessionType.video
  // This length is the one readFilters worked out for the session type, not the preference of the
  // same name, which the clips use.
  const { addEffect, chooseEffect, sheets } = useEffectPicker(type, filters.videoMaximumDuration)
  // An id rather than the entry, because each edit stores a changed copy; a kept entry would go on
  // showing the old values.
  const [editedId, setEditedId] = useState<string>()
  // Of one effect only: when it is removed elsewhere meanwhile, nobody is asked about the next one.
  const [removedId, setRemovedId] = useState<string>()
  const [isChoosingSound, setChoosingSound] = useState(false)
  // Kept by the page and not by the hint's place in the tree, so a closed hint stays closed when
  // an effect is opened and left again. A fresh mount starts with true.
  const [hasHint, setHasHint] = useState(true)

  // One that was removed elsewhere is no longer edited.
  const edited = filters.currentEffects.find(({ id }) => id === editedId)
  const closeEditEffect = () => setEditedId(undefined)
  const closeQuestion = () => setRemovedId(undefined)

  // The next tab's list would not hold the old id anyway, but a kept id would open the panel again
  // on returning to the first tab.
  function changeActiveTab(next: FilmType) {
    openTab(next)
    closeEditEffect()
  }

  // No effect is handed over here: the panel has already stored each change, and only the session
  // type is needed to send the list.
  function saveEditEffect() {
    closeEditEffect()
    sendFilters(type)
  }

  return (
    <main className={layout.page}>
      <SettingsHeader
        {...page}
        search={search}
        title={edited ? effectName(edited.effect) : page.pageTitle}
        subtitle={edited ? t('SETTINGS_VIDEO_EFFECTS') : page.pageSubtitle}
        enableFavorite={!edited}
        enableMenu={!edited}
        enableClose={!!edited}
        onClose={closeEditEffect}
        enableDelete={!!edited}
        onDelete={() => setRemovedId(editedId)}
        enableConfirm={!!edited}
        onConfirm={saveEditEffect}
      />
      <SettingsTabMenu
        menuItems={tabs.map(({ type, name }) => ({ value: type, label: t(name) }))}
        activeTab={type}
        activeItemChanged={changeActiveTab}
      />
      <div className={css.editor}>
        <div className={layout.body}>
          <SwitchSelector
            sessionType={type}
            filters={filters}
            editingEffect={edited}
            onAddEffect={() => {
              // The open effect is left before another is chosen, whereas adding a timing goes
              // straight on to editing the id that addEffect returns.
              closeEditEffect()
              chooseEffect()
            }}
            onAddTiming={() => setEditedId(addEffect(VideoEffect.SLOMO_TIMING))}
            onEditEffect={setEditedId}
            onAudio={() => setChoosingSound(true)}
          />
          {!edited && (
            <>
              <div className={css.buttons}>
                <PreviewButton key={type} sessionType={type} />
                <PresetComponent sessionType={type} filters={filters} />
              </div>
              <div className={css.clipsHead}>
                {hasClips && <h2>{t('SETTINGS_MULTI_VIDEO_CLIPS')}</h2>}
                {hasHint && <GalleryHint onClose={() => setHasHint(false)} />}
              </div>
              {hasClips && <VideoClips />}
            </>
          )}
        </div>
        {edited && (
          <EffectComponent
            key={edited.id}
            sessionType={type}
            effect={edited}
            videoMaximumDuration={filters.videoMaximumDuration}
          />
        )}
      </div>
      {sheets}
      <AudioOptions
        sessionType={type}
        currentAudioEffects={filters.musicFilters}
        show={isChoosingSound}
        onClose={() => setChoosingSound(false)}
      />
      <SettingsBottomSheet
        alert
        title={t('VIDEO_EFFECTS_DELETE_WARNING')}
        value={`${t('VIDEO_EFFECTS_DELETE_TEXT')} ${effectName(edited?.effect ?? '')}?`}
        confirmAlertStyle
        show={!!edited && edited.id === removedId}
        onClose={closeQuestion}
        onConfirm={() => {
          // Both setters take effect with the next render, so `edited` still holds the entry of
          // this one when deleteFilter gets it below.
          closeQuestion()
          closeEditEffect()
          if (edited) deleteFilter(type, edited)
        }}
      />
    </main>
  )
}
