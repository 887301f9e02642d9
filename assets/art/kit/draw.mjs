// Writes every SVG source and every layout file.
import fs from 'node:fs'
import * as brand from './brand.mjs'
import { scene, scenes } from './guests.mjs'
import { builtIn, moving, photo } from './layouts.mjs'
import * as party from './party.mjs'
import { backdrop, svg } from './people.mjs'
import * as wedding from './wedding.mjs'

/**
 * Resolves to the folder above this module's own, assets/art/, so the output lands in the same
 * place whatever the working directory is. Names given to `save` are relative to it and must not
 * begin with a slash, which would leave this folder.
 */
const root = new URL('..', import.meta.url),
  save = (name, text) => {
    const u = new URL(name, root)
    // The folder has to exist before the write, which creates files but not folders. With
    // `recursive`, a folder that is already there is no error.
    fs.mkdirSync(new URL('.', u), { recursive: true })
    fs.writeFileSync(u, text)
  }
/**
 * `d` needs W, H and art; without `fill` the ground stays transparent. The title goes into the
 * markup as it is, so callers write an ampersand as an entity.
 */
const pic = (name, d, title) => save(`${name}.svg`, svg(d.W, d.H, d.art, d.fill, title))
const json = (name, v) => save(`${name}.json`, `${JSON.stringify(v, null, 2)}\n`)

// One object feeds both the picture and its layout, so the size and the slots in the JSON match
// what is drawn.
for (const [n, d] of Object.entries({
  'photo-portrait': wedding.photoPortrait(),
  'photo-landscape': wedding.photoLandscape(),
  strip: wedding.strip(),
  plain: wedding.plain(),
})) {
  pic(`wedding/${n}`, d, 'Emma &amp; Noah')
  json(`wedding/${n}`, photo(d))
}
const greeting = wedding.greeting()
pic('wedding/greeting', greeting, 'Emma &amp; Noah')
pic('wedding/greeting-captions', wedding.greeting(['Happy ever after!', 'Rosa & Tom']), 'Emma &amp; Noah')
// `photo` returns a fixed set of fields and drops the rest, so the texts are added afterwards.
json('wedding/greeting', { ...photo(greeting), customTexts: greeting.customTexts })
for (const [n, W, H] of [
  ['gif-portrait', 1072, 1920],
  ['gif-landscape', 1920, 1072],
]) {
  pic(`wedding/${n}`, wedding.gif(W, H), 'Emma &amp; Noah')
  json(`wedding/${n}`, moving({ W, H, slots: [{ x: 0, y: 0, w: W, h: H }] }))
}
for (const [n, W, H] of [
  ['video-portrait', 1072, 1920],
  ['video-landscape', 1920, 1072],
]) {
  pic(`party/${n}`, party.frame(W, H), 'Summer Party')
  // Without slots the layout's `photos` is empty; the GIFs below get one slot over the whole
  // canvas, centred at 536, 960 for the upright one.
  json(`party/${n}`, moving({ W, H }))
}
for (const [n, W, H] of [
  ['gif-portrait', 1072, 1920],
  ['gif-landscape', 1920, 1072],
]) {
  pic(`party/${n}`, party.frame(W, H), 'Summer Party')
  json(`party/${n}`, moving({ W, H, slots: [{ x: 0, y: 0, w: W, h: H }] }))
}
pic('party/strip', party.strip(), 'Summer Party')
json('party/strip', photo(party.strip()))
for (const [n, W, H] of [
  ['photo-portrait', 1240, 1844],
  ['photo-landscape', 1844, 1240],
]) {
  pic(`party/${n}`, party.frame(W, H), 'Summer Party')
  json(`party/${n}`, photo({ W, H, slots: [{ x: 0, y: 0, w: W, h: H }] }))
}
for (const [n, W, H] of [
  ['portrait', 1200, 1920],
  ['landscape', 1920, 1200],
]) {
  pic(`wedding/attract-${n}`, wedding.attract(W, H), 'Touch to start')
}
// A backdrop has a `box` instead of W and H, so it can't go through `pic`.
save('wedding/background.svg', backdrop(wedding.background(), 'Emma &amp; Noah'))
save('party/background.svg', backdrop(party.background(), 'Summer Party'))
pic('wedding/logo', wedding.logo(), 'Emma &amp; Noah')
pic('party/logo', party.logo(), 'Summer Party')
pic('party/mosaic', party.mosaic(), 'Summer Party')
pic('brand/icon', brand.icon(), 'Kalvion')
pic('brand/icon-square', brand.square(), 'Kalvion')
pic('brand/favicon', brand.icon(), 'Kalvion')
pic('brand/wordmark', brand.wordmark(), 'Kalvion')
pic('brand/wordmark-on-dark', brand.wordmark(true), 'Kalvion')
// `scene` answers a complete SVG, so it is saved as it is.
for (const k of Object.keys(scenes)) save(`guests/${k}.svg`, scene(k))
for (const [n, v] of Object.entries(builtIn)) json(`templates/${n}`, v)
