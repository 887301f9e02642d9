import { readLayout } from '../core/media/templates.ts'
import { readPreferences } from '../core/preferences.ts'

/** Whether guests may write on the pictures of a layout's file. */
export const getCaptionsFromTemplate = async (path?: string) =>
  readPreferences().showPersonalizeCaptions && !!(await readLayout(path))?.customTexts?.length
