import { parseList } from '../../core/values/json.ts'

/** A file in the backend's list of a setting. */
export type UploadedFileEntry = { id: number | string; filename: string }

/** The files that a setting's value lists. None when it is anything else, such as a text about filenames and ids. */
export const parseFileList = (value: unknown) =>
  typeof value === 'string'
    ? parseList<Partial<UploadedFileEntry>>(value).filter(
        (file): file is UploadedFileEntry => !!file.id && !!file.filename && typeof file.filename === 'string',
      )
    : []

export const isFileList = (value: unknown): value is string => parseFileList(value).length > 0

const several = [
  /^pe_ai_.*_files$|^customize_filters_|_effects_files$/,
  /^(video|slomo|boomerang|gif_animated)_audio$/,
  /^(are_you_ready|compliment|photo_transition|great_job)_screen_mirrorbooth_file$/,
]

/** Whether new files of a setting join those that it has. They take their place otherwise. */
export const holdsSeveral = (key: string) =>
  key === 'bg_background_files_user' || several.some((keys) => keys.test(key))
