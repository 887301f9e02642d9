// Where the operator is on a page of colours, and what becomes of the colour being edited.
import type { Preferences } from '../../core/preferences.ts'
import { toCamel } from '../../core/values/texts.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import type { Changes } from '../../settings/page/editors.ts'
import type { ColorKey, ColorTable, Level, Target } from './colorTables.ts'

export type Place = {
  /** The choices that led here. */
  path: readonly Level[]
  draft?: Draft
  /** The colour that stayed when something else was typed, which is none. */
  refused?: string
}

/** Not stored yet. It counts as long as the stored colour that it would replace is the same. */
type Draft = { color: string; stored: string }

export const enter = ({ path }: Place, level: Level): Place => ({ path: [...path, level] })

/** One level up, without the draft. */
export const leave = ({ path }: Place): Place => ({ path: path.slice(0, -1) })

/** The colour being edited. */
export function getTarget({ path }: Place): Target | undefined {
  const last = path.at(-1)
  return last && 'key' in last ? last : undefined
}

/** What the panel offers; nothing while a colour is edited. */
export function getChoices({ path }: Place, table: ColorTable) {
  const last = path.at(-1) ?? table
  return 'choices' in last ? last.choices : []
}

type Camel<Text> = Text extends `${infer Head}_${infer Tail}` ? `${Head}${Capitalize<Camel<Tail>>}` : Text
export const fieldOf = (key: ColorKey) => toCamel(key) as Camel<ColorKey>

export const getColor = ({ draft }: Place, { key }: Target, preferences: Readonly<Preferences>) => {
  const stored = preferences[fieldOf(key)]
  return draft?.stored === stored ? draft.color : stored
}

export const store = ({ key }: Target, color: string) => dataUploader([{ key, val: color }])

/** What gives all colours of a page back to the theme. */
export const resetOf = ({ reset }: ColorTable): Changes => reset.map((key) => ({ key, val: '' }))
