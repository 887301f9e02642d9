import type { Preferences } from '../core/preferences.ts'

/** The operator's colours and pictures for the sharing screen. What is missing keeps the theme's look. */
export function getSharingLook(now: Readonly<Preferences>) {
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
