import type { Preferences } from '../../../core/preferences.ts'

/** Whether guests agree before each session to what happens to their pictures. */
export const asksConsent = ({ inSessionConsent, disclaimerAllFunctions }: Readonly<Preferences>) =>
  inSessionConsent && disclaimerAllFunctions
