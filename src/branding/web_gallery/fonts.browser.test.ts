import { expect, test } from 'vitest'
import { defaultTree } from '../../core/tree/defaultTree.ts'
import { listNodes } from '../../core/tree/settingsTree.ts'
import { getFontName } from '../../ui/sheet/selection.ts'

type Font = { id: string; name: string }

const rows = listNodes(defaultTree).filter(({ key, detail }) => key.endsWith('_style') && detail?.default_files)

test('each font on offer shows an example of its own', async () => {
  expect(rows).toHaveLength(5)
  for (const { detail } of rows) {
    const fonts = detail?.default_files as Font[]
    const families = fonts.map(({ id, name }) => getFontName({ label: name, value: id }))
    expect(new Set(families).size).toBe(fonts.length)
    for (const family of families) expect(await document.fonts.load(`17px "${family}"`), family).not.toEqual([])
  }
})
