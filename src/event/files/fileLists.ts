import { parseList } from '../../core/json.ts'
import type { UploadedFileEntry } from '../sync/fileSettings.ts'

/** The files that a setting's value lists. None when it is anything else, such as a text about filenames and ids. */
export const parseFileList = (value: unknown) =>
  typeof value === 'string'
    ? parseList<Partial<UploadedFileEntry>>(value).filter(
        (file): file is UploadedFileEntry => !!file.id && !!file.filename,
      )
    : []

export const isFileList = (value: unknown): value is string => parseFileList(value).length > 0
