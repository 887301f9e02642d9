/*
 * Shows the files that one mirror booth screen plays and lets the operator add, replace and remove
 * them; the table entry says which setting they belong to. The cards are derived from the
 * preferences, so no list is kept in state here and a change appears once the record has it.
 * Adding and replacing both go through uploadFile, while deleting and resetting only note what
 * should go and leave the asking and the work to Removal. As long as there are no files, the
 * theme's animation is shown if the screen has one.
 */
import { useState } from 'react'
import { useFromPreferences } from '../../core/preferences.ts'
import { getRandomNumber } from '../../core/values/random.ts'
import { holdsSeveral } from '../../event/files/fileLists.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { fileSettingOf } from '../../settings/files/fileSetting.ts'
import { useUpload } from '../../settings/files/useUpload.tsx'
import type { PageProps } from '../../settings/registry.ts'
import { SettingsHeader } from '../../ui/header/SettingsHeader.tsx'
import { FileCard } from '../../ui/lists/FileCard.tsx'
import { PageFooter } from '../../ui/page/PageFooter.tsx'
import layout from '../../ui/page/ScrollingPage.module.css'
import { pickFiles } from '../../ui/picker/pickFiles.ts'
import { SettingsSectionContainer } from '../../ui/sections/SettingsSectionContainer.tsx'
import { SettingsTextRow } from '../../ui/sections/SettingsTextRow.tsx'
import { acceptedTypes } from '../../ui/sheet/slots.ts'
import { AnimationPreview } from './AnimationPreview.tsx'
import css from './CustomAnimations.module.css'
import { type Animation, listAnimations, storeAnimation } from './changeAnimations.ts'
import type { OwnAnimations } from './ownAnimations.ts'
import { Removal, type Removed } from './Removal.tsx'
import { ThemeAnimation } from './ThemeAnimation.tsx'

type Props = PageProps & { table: OwnAnimations }

/** The operator's own files for a screen of the mirror booth, which plays one of them each time. */
export function CustomAnimations({ table: { key, ofTheme, about }, pageTitle, pageSubtitle }: Props) {
  const { t } = useTranslation()
  const animations = useFromPreferences((now) => listAnimations(key, now))
  // Drawn once when the page opens. A new number on each render could change the path that ofTheme
  // returns, and the theme's preview is keyed by that path, so it would start over.
  const [photos] = useState(() => getRandomNumber(1, 10))
  // Undefined keeps the sheet closed, "all" stands for the reset, and an animation can be set as
  // it is because only its id is read.
  const [removed, askToRemove] = useState<Removed>()
  const { notice, follow } = useUpload()

  // With an animation given, the new file takes its place; without one it is added at the end.
  // Closing the picker without a choice gives no file, and nothing happens.
  async function uploadFile(replaced?: Animation) {
    const [file] = await pickFiles({ types: acceptedTypes(fileSettingOf({ key }).types) })
    if (file) follow(storeAnimation(key, file, replaced?.id), null)
  }

  // A setting that holds several files takes up to ten and the others one, after which only the
  // add button is disabled: replacing doesn't raise the count. The section with the cards is left
  // out when there are neither files nor a theme animation, as on an empty compliment screen.
  return (
    <main className={layout.page}>
      <SettingsHeader
        title={pageTitle}
        subtitle={pageSubtitle}
        enableBack
        enableMore={animations.length > 0}
        onMore={() => askToRemove('all')}
      />
      <div className={layout.body}>
        <div className={layout.outside}>
          <SettingsTextRow value={t('SETTINGS_MIRROR_BOOTH_SESSION_SCREENS_TEXT')} />
        </div>
        <SettingsSectionContainer>
          <SettingsTextRow value={about.map(t).join('\n\n')} />
        </SettingsSectionContainer>
        {(animations.length > 0 || ofTheme) && (
          <SettingsSectionContainer>
            <ul className={css.files}>
              {animations.map((animation, position) => (
                <FileCard
                  key={animation.id}
                  title={`${t('SETTINGS_MIRROR_BOOTH_SESSION_SCREENS_OPTION')} ${position + 1}`}
                  buttons={[
                    {
                      text: t('SETTINGS_MIRROR_BOOTH_SESSION_SCREENS_BUTTON_REPLACE'),
                      onPress: () => uploadFile(animation),
                    },
                    {
                      text: t('SETTINGS_MIRROR_BOOTH_SESSION_SCREENS_BUTTON_DELETE'),
                      onPress: () => askToRemove(animation),
                    },
                  ]}
                >
                  {/* One that is still on its way is tried again once it is here. */}
                  <AnimationPreview key={String(animation.isHere)} path={animation.path} />
                </FileCard>
              ))}
              {!animations.length && ofTheme && <ThemeAnimation ofTheme={(theme) => ofTheme(theme, photos)} />}
            </ul>
          </SettingsSectionContainer>
        )}
      </div>
      <PageFooter
        text={t('SETTINGS_MIRROR_BOOTH_SESSION_SCREENS_BUTTON_ADD')}
        disabled={animations.length >= (holdsSeveral(key) ? 10 : 1)}
        onPress={() => uploadFile()}
      />
      <Removal setting={key} removed={removed} onClose={() => askToRemove(undefined)} />
      {notice}
    </main>
  )
}
