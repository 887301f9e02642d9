import { expect, test } from 'vitest'
import { unzip } from '../../src/platform/archives.ts'
import { assetPath, copyAsset, exists, externalCache, externalFiles, read } from '../../src/platform/files.ts'

const archive = `${externalCache}/archive.zip`

test.each(['vedizizuru', 'spinner'])('the event %s is packed with every file that it names', async (name) => {
  const folder = `${externalFiles}/${name}`
  expect(await copyAsset(`events/${name}_event.zip`, archive)).toEqual({ ok: true })
  expect(await unzip(archive, folder)).toEqual({ ok: true })
  const { photo } = JSON.parse((await read(`${folder}/event1/Event1.json`)) ?? '')
  expect(await exists(`${folder}/event1/${photo.overlay}`)).toBe(true)
  expect(JSON.parse((await read(`${folder}/event1/${photo.positioning}`)) ?? '').photos).not.toEqual([])
})

test('a folder is packed with what lies in it', async () => {
  expect(await copyAsset('img/menu_icons.zip', archive)).toEqual({ ok: true })
  expect(await unzip(archive, `${externalFiles}/icons`)).toEqual({ ok: true })
  expect(await exists(`${externalFiles}/icons/menu_photo.png`)).toBe(true)
})

test.each(['img/make.zip', 'none.zip', '../host.zip'])('%s is no archive', async (name) => {
  expect(await copyAsset(name, archive)).toMatchObject({ ok: false })
  expect(await exists(assetPath(name))).toBe(false)
})
