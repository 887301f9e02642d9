import { beforeEach, expect, test, vi } from 'vitest'
import { defaultPreferences, type Preferences, setPreferences } from '../../core/preferences.ts'
import { updateStats } from '../../statistics/statistics.ts'
import { ManageQuenvar } from './ManageQuenvar.ts'
import { uploadFileWCM } from './printerModule.ts'
import { printByItself, printPictures } from './printPictures.ts'

vi.mock('../../statistics/statistics.ts', () => ({ updateStats: vi.fn() }))
vi.mock('./printerModule.ts', () => ({ uploadFileWCM: vi.fn() }))

const box: Partial<Preferences> = { printingSelectorQuenvar: true, printerSelected: ['DP'] }
const module: Partial<Preferences> = { printingSelectorPrint: true, printingSelectorPrintConnectionType: 'wcm' }

/** What the printers were asked for. The first copy of "broken" fails, and about "unheard" the module keeps silent. */
let asked: string[]
beforeEach(() => {
  asked = []
  vi.mocked(updateStats).mockClear()
  vi.spyOn(ManageQuenvar.shared, 'print').mockImplementation(async (path, copies) => {
    asked.push(`box ${path} ${copies}`)
    return path === 'broken' ? { ok: false, reason: '' } : { ok: true }
  })
  vi.mocked(uploadFileWCM).mockImplementation(async (path) => {
    asked.push(`module ${path}`)
    if (path === 'unheard') return JSON.stringify({ ok: false, reason: '', silent: true })
    return path === 'broken' ? asked.length > 1 : true
  })
})

test.each<[Partial<Preferences>, string[], number, string[], string[]]>([
  [{ ...module, ...box }, ['a', 'b'], 3, ['box a 3', 'box b 3'], ['a', 'b']],
  [{ ...module, ...box, printerSelected: null }, ['a'], 3, ['module a', 'module a', 'module a'], ['a']],
  [module, ['broken', 'a'], 3, ['module broken', 'module broken', 'module broken'], []],
  [module, ['a', 'unheard', 'b'], 6, [...Array(6).fill('module a'), 'module unheard'], ['a']],
  [box, ['a', 'broken', 'b'], 1, ['box a 1', 'box broken 1'], ['a']],
  [{ ...module, printingSelectorPrintConnectionType: 'android' }, ['a'], 1, [], []],
])('with %j, %j in %i copies are asked for as %j', async (settings, paths, copies, wanted, counted) => {
  setPreferences({ ...defaultPreferences, ...settings })
  expect(await printPictures(paths, copies)).toBe(counted.length === paths.length)
  expect(asked).toEqual(wanted)
  expect(vi.mocked(updateStats).mock.calls).toEqual(counted.map((path) => [path, 'printed']))
})

const both = { printingSelectorQuenvarAutoPrint: true, printingSelectorPrintAutoPrint: true }

test.each<[string, Partial<Preferences>, string, string[]]>([
  ['the box', { ...both, ...module, quenvarBoxConnected: true }, 'a.jpg', ['box a.jpg 1']],
  ['the module, without a box', { ...both, ...module }, 'a.jpg', ['module a.jpg']],
  ['nothing, without printers', both, 'a.jpg', []],
  ['nothing of a video', { ...both, quenvarBoxConnected: true }, 'a.mp4', []],
])('results are printed by themselves on %s', (_, settings, path, wanted) => {
  setPreferences({ ...defaultPreferences, ...settings })
  printByItself(path)
  expect(asked).toEqual(wanted)
})
