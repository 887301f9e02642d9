// The games of the mirror box: the drawn guests, the shared parts and the script of each, put together into one page.
import { readFileSync } from 'node:fs'
import { goose, hats, sittingGoose, wing } from '../../../assets/art/kit/games.mjs'
import { cast, extras } from '../../../assets/art/kit/people.mjs'

const read = (name, encoding = 'utf8') => readFileSync(`test/devices/games/src/${name}`, encoding)
const svg = (box, art) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${box.join(' ')}" width="${box[2]}" height="${box[3]}">${art}</svg>`

const bust = [-150, -180, 300, 345]
const sitting = svg(bust, sittingGoose)
const person = (name, more) => svg(bust, cast[name]({ extra: [], ...more }))
const heads = ['noah', 'opa', 'mia', 'leo', 'ada', 'tom', 'lin', 'sara', 'ivy']

const icon = (box, art) => `<svg aria-hidden="true" viewBox="${box}">${art}</svg>`
const go = (mode, art) => `<div class="go" data-mode="${mode}">${art}</div>`
const play = go(
  '',
  icon('0 0 24 24', '<path d="M7 4.5a1 1 0 0 1 1.5-.9l12 7.5a1 1 0 0 1 0 1.8l-12 7.5a1 1 0 0 1-1.5-.9z"/>'),
)
const one = '<circle cx="12" cy="7" r="4.5"/><path d="M3.5 22a8.5 8.5 0 0 1 17 0z"/>'
const two = `<g transform="translate(-8.5)">${one}</g><g transform="translate(8.5)">${one}</g>`

const put = (art, x, y, size) => `<g transform="translate(${x},${y}) scale(${size})">${art}</g>`

/** `art` is what the scripts draw with. A tile is cut to a circle, so what matters stays in its middle. */
const parts = {
  'face-race': {
    buttons: go('alone', icon('0 0 24 24', one)) + go('duel', icon('-6 0 36 24', two)),
    art: {
      people: Object.fromEntries(heads.map((name) => [name, svg([-150, -205, 300, 330], cast[name]({ extra: [] }))])),
      extras: {
        ...Object.fromEntries(['glasses', 'hearts', 'stars', 'crown', 'bowhair'].map((name) => [name, extras[name]()])),
        partyhat: put(extras.partyhat(), 0, -10, 0.87),
      },
      goose: sitting,
    },
    tile:
      '<rect width="120" height="240" fill="#F98370"/><rect x="120" width="120" height="240" fill="#8E8FFA"/>' +
      put(cast.tom({ extra: ['stars'], mouth: 'laugh' }), 72, 136, 0.5) +
      put(cast.ivy({ extra: ['hearts'], mouth: 'laugh', body: ['tee', '#F9B233'] }), 170, 138, 0.5),
  },
  'hat-tower': {
    buttons: play,
    art: {
      hats: Object.values(hats).map(({ high, tall, art }) => [high, tall, svg([0, 0, 200, 150], art)]),
      guests: ['noah', 'tom', 'lin', 'opa'].map((name) => [
        person(name, { mouth: 'smile' }),
        person(name, { mouth: 'oh', eyes: 'wide' }),
      ]),
      bird: svg([-160, -98, 300, 190], goose),
      wing: svg([-60, -66, 120, 130], wing),
    },
    tile:
      '<rect width="240" height="240" fill="#2A2058"/><circle cx="120" cy="250" r="130" fill="#40308A"/>' +
      put(cast.lin({ extra: [], eyes: 'wide', mouth: 'oh' }), 120, 186, 0.5) +
      put(hats.top.art, 63, 88, 0.57) +
      put(hats.straw.art, 70, 46, 0.57) +
      put(hats.party.art, 60, 20, 0.57),
  },
  'say-cheese': {
    buttons: play,
    art: {
      ...Object.fromEntries(heads.map((name) => [name, person(name)])),
      king: person('noah', { extra: ['crown'], eyes: 'wink', mouth: 'laugh', body: ['tee', '#F05941'] }),
      goose: sitting,
    },
    tile:
      '<rect width="240" height="240" fill="#F9B233"/>' +
      put(cast.ada({ extra: [], eyes: 'wink' }), 120, 142, 0.47) +
      '<path d="M42,80V46H76M164,46H198V80M198,160V194H164M76,194H42V160" fill="none" stroke="#FFFFFF" stroke-width="11" stroke-linecap="round" stroke-linejoin="round"/>',
  },
}

const font = `data:font/woff2;base64,${read('digits.woff2', 'base64')}`

function makePage(name, { art, buttons }) {
  const fill = {
    TITLE: name.replaceAll('-', ' '),
    BUTTONS: buttons,
    '/*CSS*/': (read('kit.css') + read(`${name}.css`)).replace('FONT', font),
    '/*JS*/': `const ART = ${JSON.stringify(art)}\n${read('kit.js')}\n${read(`${name}.js`)}`,
  }
  return read('page.html').replace(/TITLE|BUTTONS|\/\*CSS\*\/|\/\*JS\*\//g, (word) => fill[word])
}

/** A page and its tile for each game. */
export const pages = Object.fromEntries(
  Object.entries(parts).map(([name, part]) => [
    name,
    { page: makePage(name, part), tile: svg([0, 0, 240, 240], part.tile) },
  ]),
)
