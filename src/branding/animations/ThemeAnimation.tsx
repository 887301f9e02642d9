import { bringMirrorThemes } from '../../booth/mirror/packs.ts'
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { usePreference } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { FileCard } from '../../ui/lists/FileCard.tsx'
import { AnimationPreview } from './AnimationPreview.tsx'

/** What a screen plays as long as the operator has no files for it. */
export function ThemeAnimation({ ofTheme }: { ofTheme: (theme: string | null | undefined) => string }) {
  const { t } = useTranslation()
  const path = ofTheme(usePreference('mirrorboothAppThemesLanding'))
  // A booth that was never a mirror has none yet.
  const isAnswered = useAnswer(bringMirrorThemes) !== undefined
  return (
    <FileCard
      title={t('SETTINGS_MIRROR_BOOTH_SESSION_SCREENS_DEFAULT')}
      note={t('SETTINGS_MIRROR_BOOTH_SESSION_SCREENS_DEFAULT_DESCRIPTION')}
    >
      {isAnswered && <AnimationPreview key={path} path={path} />}
    </FileCard>
  )
}
