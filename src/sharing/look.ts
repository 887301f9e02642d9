import type { Preferences } from '../core/preferences.ts'

/** The confirm button is the main one of its screen. */
const mainButton = { arrowColor: 'var(--filled-in-button-text)', arrowColorBg: 'var(--filled-in-button-bg)' }

/** The operator's colours and pictures for the sharing screen. What is missing keeps the theme's look. */
export function getSharingLook(now: Readonly<Preferences>) {
  const look = readLook(now)
  // One colour of the operator's and one of ours might be the same.
  return look.arrowColor || look.arrowColorBg ? look : { ...look, ...mainButton }
}

function readLook(now: Readonly<Preferences>) {
  const own = <Value>(value: Value | null) => value || undefined
  return now.mirrorBoothEnabled
    ? {
        buttonBg: own(now.mirrorboothShareButtonBg),
        iconTint: own(now.mirrorboothShareButtonIcon),
        textColor: own(now.mirrorboothShareTextColor),
        closeIcon: own(now.mirrorboothButtonDesignCancel),
        closeColor: own(now.mirrorboothCancelButtonIcon),
        closeColorBg: own(now.mirrorboothCancelButtonBg),
        arrowIcon: own(now.mirrorboothButtonDesignNext),
        arrowColor: own(now.mirrorboothNextButtonIcon),
        arrowColorBg: own(now.mirrorboothNextButtonBg),
      }
    : {
        buttonBg: own(now.appBrandingShareButtonBg),
        iconTint: own(now.appBrandingShareButtonIcon),
        textColor: own(now.appBrandingShareTextColor),
        closeIcon: own(now.buttonDesignCancel),
        closeColor: own(now.appBrandingCancelButtonIcon),
        closeColorBg: own(now.appBrandingCancelButtonBg),
        arrowIcon: own(now.buttonDesignNext),
        arrowColor: own(now.appBrandingNextButtonIcon),
        arrowColorBg: own(now.appBrandingNextButtonBg),
      }
}
