import { expect, test } from 'vitest'
import type { AIScene, TemplateLayout, TemplatePhotoSlot } from '../../../core/records.ts'
import { countColumns, isForLandscape, listTiles } from './scenes.ts'

const slot = (width: number, height: number, type?: 'AI') => ({ width, height, type }) as TemplatePhotoSlot

test.each<[string, TemplatePhotoSlot[], boolean]>([
  ['no slots', [], false],
  ['a wide AI picture', [slot(3, 2, 'AI')], true],
  ['a square one', [slot(2, 2, 'AI')], false],
  ['an upright one below a wide one', [slot(3, 2, 'AI'), slot(2, 3, 'AI')], false],
  ['a wide one among photos', [slot(2, 3), slot(3, 2, 'AI'), slot(2, 3, undefined)], true],
  ['a wide photo alone', [slot(3, 2)], false],
])('a design with %s', (_, photos, isWide) => {
  expect(isForLandscape({ photos } as TemplateLayout)).toBe(isWide)
  expect(countColumns('portrait', isWide)).toBe(isWide ? 1 : 3)
  expect(countColumns('landscape', isWide)).toBe(isWide ? 2 : 5)
})

const custom = { id: null, name: '', preview: 'own.png', preview_landscape: 'wide.png', category: 'cartoon' }

test.each<[string, Partial<AIScene>, object]>([
  ['of the service', { id: 7, name: 'Moon' }, { value: 7, name: 'Moon', upright: 'own.png', wide: 'wide.png' }],
  ['of the event', {}, { value: 'own.png', name: '', upright: 'own.png', wide: 'wide.png' }],
  ['that was never named', { name: undefined }, { name: 'Custom scene 2' }],
  ['that nobody could make', { preview: '', preview_landscape: '' }, { value: undefined }],
])('a scene %s', (_, scene, expected) => {
  const scenes = [custom, { ...custom, ...scene } as AIScene]
  const [upright, wide] = [false, true].map((isWide) => listTiles(scenes, isWide, 'Custom scene')[1])
  const { value, name } = upright ?? {}
  expect({ value, name, upright: upright?.picture, wide: wide?.picture }).toMatchObject(expected)
})
