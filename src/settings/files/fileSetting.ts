// Which files a sheet sets, and what it says.
import type { EventDataNode } from '../../core/records.ts'
import { buildNodes, defaultTree } from '../../core/tree/defaultTree.ts'
import { listNodes } from '../../core/tree/settingsTree.ts'
import { parseList } from '../../core/values/json.ts'
import type { UploadOptions } from '../../event/uploads/fileSettings.ts'
import type { FilePlace } from '../../event/uploads/placeFiles.ts'
import { type Message, translateIfKey } from '../../i18n/i18n.ts'
import type { UploaderType } from '../../ui/sheet/SettingsBottomSheet.tsx'

type SheetTexts = {
  title?: string
  subtitle?: string
  /** Above the files. */
  advice?: string
  buttonText?: string
  /** The banner after a success. */
  success?: Message
  types?: UploaderType
  options?: UploadOptions
}

export type OneFile = SheetTexts &
  FilePlace & {
    /** So many files can be chosen at once. They join those that the setting holds, which its page shows and removes. */
    amount?: number
  }

/** Several settings in one sheet, each with a title. */
export type TitledFiles = SheetTexts & { places: readonly (FilePlace & { title: string })[] }

export type FileSetting = OneFile | TitledFiles

type Row = Pick<EventDataNode, 'title' | 'description' | 'detail' | 'childs'> & { key: string }

const isFile = ({ option }: EventDataNode) => option === 'file'

/**
 * What the settings tree says of a file: for a row of a page, or for a key alone. Some rows only stand for a file below
 * them. Asked while drawing, it speaks the language of the time.
 */
export function fileSettingOf(row: Row): OneFile {
  const below = row.childs?.find(isFile) ?? findShipped(row.key)?.childs?.find(isFile)
  const key = below?.key ?? row.key
  const shipped = findShipped(key)
  const { title, description, detail } = { ...shipped, ...(below ?? row) }
  const types = kindsOf(detail) ?? kindsOf(shipped?.detail)
  // The operator is told at once of a file that guests would never see or hear.
  const options = types ? { [types === 'audio' ? 'onlySounds' : 'onlyVisible']: true } : undefined
  return { key, title, subtitle: description, types, options }
}

function findShipped(key: string) {
  const nodes = listNodes(defaultTree).filter((node) => node.key === key)
  return buildNodes(nodes, translateIfKey, () => null)[0]
}

/** The file window offers whole kinds: a WebP picture is a picture too. Where only a PNG will do, it has to be clear. */
function kindsOf(detail: EventDataNode['detail']): UploaderType | undefined {
  const types = parseList(detail?.find(({ key }) => key === 'type')?.values).map(String)
  if (!types.length) return undefined
  const isClear = types.includes('image/png') && !types.includes('image/jpeg')
  const whole = isClear ? /^(video|audio)\/.*/ : /^(image|video|audio)\/.*/
  const kinds = new Set(types.map((type) => type.replace(whole, '$1/*')))
  // Only the uploader's own word for sounds makes it play them.
  return kinds.has('audio/*') ? 'audio' : [...kinds]
}

/** For designs of several buttons, which may come from files of one name: "my.logo.png" becomes "logo-photo.png". */
export const markedWith = (mark: string) => (name: string) => {
  const parts = name.split('.')
  const ending = parts.length > 1 ? `.${parts.pop()}` : ''
  return `resources/${parts.at(-1)}-${mark}${ending}`
}
