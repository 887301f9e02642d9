import { VideoEffect } from '../../core/media/videoEffects.ts'
import { t } from '../../i18n/i18n.ts'

/** What people read for an effect. All but one are names, which are the same in all languages. */
export const effectName = (effect: string) =>
  effect === VideoEffect.SLOMO_TIMING ? t('VIDEO_EFFECTS_SLOMO_TIMING') : effect
