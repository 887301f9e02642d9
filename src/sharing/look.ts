// The operator's look of the sharing screen, or that of a running experience. What is missing keeps the theme's.
import { type CSSProperties, useState } from 'react'
import { experienceButton, sharingBackgroundOfExperience } from '../booth/experience/paths.ts'
import { chooseCustomBackground } from '../branding/backgrounds/ScreenCustomBackground.tsx'
import { getExperience } from '../core/booths.ts'
import { useAnswer } from '../core/hooks/useAnswer.ts'
import { type Preferences, readPreferences, useFromPreferences } from '../core/preferences.ts'
import type { ExperienceSessionData } from '../core/records.ts'
import { exists } from '../platform/files.ts'

type OfExperience = NonNullable<ExperienceSessionData['sharing']>
export type ExperienceLook = OfExperience & { background: string; discard: string; done: string }

/** Experiences only change the screen of a fresh result. With a background of their own comes a header of their own. */
export function useSharingLook(fresh: boolean) {
  // The record goes with its guest, while this screen still fades.
  const [session] = useState(() => (fresh ? getExperience(readPreferences()) : null))
  const pictures = useAnswer(findPictures, session?.key)
  return {
    colors: useFromPreferences((now) => getColors(now, session?.sharing)),
    experience: pictures && { ...session?.sharing, ...pictures },
  }
}

/** Paths; empty for a button whose picture is missing. */
async function findPictures(key: string | undefined) {
  if (!key || !(await exists(sharingBackgroundOfExperience(key)))) return undefined
  const [discard, done] = [experienceButton('sharing_discard'), experienceButton('sharing_done')]
  return {
    background: sharingBackgroundOfExperience(key),
    discard: (await exists(discard)) ? discard : '',
    done: (await exists(done)) ? done : '',
  }
}

const own = <Value>(value: Value | null | undefined) => value || undefined

/** For the styles of the whole screen. */
function getColors(now: Readonly<Preferences>, experience?: OfExperience) {
  const [background, icon, text] = now.mirrorBoothEnabled
    ? [now.mirrorboothShareButtonBg, now.mirrorboothShareButtonIcon, now.mirrorboothShareTextColor]
    : [now.appBrandingShareButtonBg, now.appBrandingShareButtonIcon, now.appBrandingShareTextColor]
  return {
    '--share-bg': own(experience?.iconContainerColor || background),
    '--share-icon': own(experience?.iconColor || icon),
    '--share-text': own(experience?.textColor || text),
    // Our own colour can't be read on every background of an operator's.
    '--below-texts': text || experience || !chooseCustomBackground('sharing', now) ? undefined : 'var(--settings-bg)',
  } as CSSProperties
}

/** The confirm button is the main one of its screen. */
const mainButton = { arrowColor: 'var(--filled-in-button-text)', arrowColorBg: 'var(--filled-in-button-bg)' }

export function getHeaderLook(now: Readonly<Preferences>) {
  const look = readHeaderLook(now)
  // One colour of the operator's and one of ours might be the same.
  return look.arrowColor || look.arrowColorBg ? look : { ...look, ...mainButton }
}

const readHeaderLook = (now: Readonly<Preferences>) =>
  now.mirrorBoothEnabled
    ? {
        closeIcon: own(now.mirrorboothButtonDesignCancel),
        closeColor: own(now.mirrorboothCancelButtonIcon),
        closeColorBg: own(now.mirrorboothCancelButtonBg),
        arrowIcon: own(now.mirrorboothButtonDesignNext),
        arrowColor: own(now.mirrorboothNextButtonIcon),
        arrowColorBg: own(now.mirrorboothNextButtonBg),
      }
    : {
        closeIcon: own(now.buttonDesignCancel),
        closeColor: own(now.appBrandingCancelButtonIcon),
        closeColorBg: own(now.appBrandingCancelButtonBg),
        arrowIcon: own(now.buttonDesignNext),
        arrowColor: own(now.appBrandingNextButtonIcon),
        arrowColorBg: own(now.appBrandingNextButtonBg),
      }
