// Plays the scores in songs/ with fluidsynth, and writes an MP3 for each into the music library. Those in experiences/ become
// the music of the experience of that name; with `words`, timed lyrics (.lrc) are written beside the score.
//   apt-get install fluidsynth fluid-soundfont-gm ffmpeg
//   node assets/packs/music/songs.mjs [NAME...]
//
// A score has a head and sections, which `form` puts in order. `[final like hook]` is the section hook with changed lines.
//   brass = 61 volume 92 pan 70    a voice: its General MIDI sound and its place in the mix; `low` is its lowest chord tone
//   chords  Am | F G               bars between lines; what shares a bar gets equal parts of it
//   brass   A4 . C5+E5 -           notes; . holds on, - is silent; too few bars start again; a voice's name copies its line
//   piano   X x a b c              the chord, hard and normal; its tones from below
//   bass    1 3 5 7 8 n <          tones of the chord from its root; the next bar's root; a semitone below the next chord's
//   kick    X.x.o...               drums, hard, normal and soft
import { execFileSync, spawnSync } from 'node:child_process'
import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { basename, join } from 'node:path'

const TICKS = 480
const packs = join(import.meta.dirname, '../assets_us')
/** Where the music of a score goes. */
const targets = {
  songs: (name) => join(packs, 'Audio', `${name}.mp3`),
  experiences: (name) => join(packs, 'experiencebooth/experiences', name, 'bgmusic.mp3'),
}
const sounds = '/usr/share/sounds/sf2/FluidR3_GM.sf2'
const drumKeys = `kick 36, rim 37, snare 38, clap 39, hat 42, pedal 44, floor 45, open 46, tom 48, crash 49, ride 51, tambourine 54,
  splash 55, cowbell 56, slap 62, conga 63, tumba 64, timbale 65, maracas 70, guiro 73, clave 75, block 76, triangle 81,
  shaker 82, sleigh 83`
const drums = Object.fromEntries(drumKeys.split(/,\s+/).map((drum) => [drum.split(' ')[0], Number(drum.split(' ')[1])]))
const loudness = { X: 120, x: 96, o: 62 }
const steps = { C: 0, D: 2, E: 4, F: 5, G: 7, A: 9, B: 11 }
const kinds = {
  '': [0, 4, 7],
  m: [0, 3, 7],
  6: [0, 4, 7, 9],
  m6: [0, 3, 7, 9],
  7: [0, 4, 7, 10],
  m7: [0, 3, 7, 10],
  maj7: [0, 4, 7, 11],
  m9: [0, 3, 7, 10, 14],
  maj9: [0, 4, 7, 11, 14],
  dim7: [0, 3, 6, 9],
  sus4: [0, 5, 7],
}

const pitchClass = (name) => (steps[name[0]] + (name[1] === '#') - (name[1] === 'b') + 12) % 12
const pitchOf = (name) => pitchClass(name) + 12 * (Number(name.at(-1)) + 1)
/** The pitch of this class in the octave that begins at `low`. */
const above = (low, tone) => low + ((((tone - low) % 12) + 12) % 12)

function chordOf(symbol) {
  const [, root, kind, bass] = /^([A-G][#b]?)([^/]*)(?:\/(.+))?$/.exec(symbol)
  if (!kinds[kind]) throw new Error(`No such chord: ${symbol}`)
  return { root: pitchClass(root), bass: pitchClass(bass ?? root), tones: kinds[kind] }
}

/** A score's text as `{ tempo, beats, swing, voices, sections }`. */
function read(text) {
  const song = { beats: 4, swing: 0.5, voices: {}, sections: {} }
  let section
  for (const line of text.split('\n').slice(1)) {
    const [, name, equals, rest] = /^([\w-]+)( =)?\s+(.*)$/.exec(line) ?? []
    const head = /^\[(\w+)(?: like (\w+))?\]/.exec(line)
    if (head) {
      section = { ...song.sections[head[2]] }
      song.sections[head[1]] = section
    } else if (!name) continue
    else if (section) section[name] = rest.trim()
    else if (equals) {
      const [program, ...settings] = rest.split(/\s+/)
      song.voices[name] = { program: Number(program), volume: 90, pan: 64, reverb: 40, low: 60, up: 0 }
      for (let i = 0; i < settings.length; i += 2) song.voices[name][settings[i]] = Number(settings[i + 1])
    } else if (name === 'title') song.title = rest
    else song[name] = name === 'form' ? rest.split(/\s+/) : Number(rest)
  }
  return song
}

/** The chords of the song with the beats they begin at, and the bar that each section begins with. */
function plan({ beats, form, sections }) {
  const chords = []
  const starts = [0]
  for (const name of form) {
    const bars = sections[name].chords.split('|').map((bar) => bar.trim().split(/\s+/))
    bars.forEach((symbols, bar) => {
      const at = (starts.at(-1) + bar) * beats
      chords.push(...symbols.map((symbol, i) => ({ at: at + (i * beats) / symbols.length, ...chordOf(symbol) })))
    })
    starts.push(starts.at(-1) + bars.length)
  }
  return { starts, chordAt: (at) => chords.findLast((chord) => chord.at <= at + 0.001) }
}

/** The pitches that a token of a score stands for; `next` is the chord after it, `ahead` that of the next bar. */
function pitchesOf(token, { root, bass, tones }, next, ahead, { low, up }) {
  if (token === 'n') return [above(low, ahead.bass)]
  if (token === '<') return [above(low, next.bass) - 1]
  if (token === '1') return [above(low, bass)]
  if (token === '8') return [above(low, bass) + 12]
  if (/^[357]$/.test(token)) return [above(low, root) + (tones[(token - 1) / 2] ?? 12)]
  if (!/^[xXoa-e]$/.test(token)) return token.split('+').map((name) => pitchOf(name) + up)
  // With a bass below it, a chord of four or more tones sounds clearer without its root.
  const heard = tones.length > 3 ? tones.slice(1) : tones
  const voiced = heard.map((tone) => above(low, root + tone)).sort((one, other) => one - other)
  const index = 'abcde'.indexOf(token)
  return index < 0 ? voiced : [voiced[index % voiced.length] + 12 * Math.floor(index / voiced.length)]
}

/** Every note of the song: `{ voice, at, length, pitch, velocity }`, in beats. */
function play(song) {
  const { beats, form, sections } = song
  const { starts, chordAt } = plan(song)
  const notes = []
  for (const voice of [...Object.keys(song.voices), ...Object.keys(drums)]) {
    let held = []
    for (const [part, name] of form.entries()) {
      const line = sections[name][voice] ?? '-'
      const bars = (sections[name][line] ?? line).split('|').map((bar) => bar.trim())
      for (let bar = starts[part]; bar < starts[part + 1]; bar++) {
        const text = bars[(bar - starts[part]) % bars.length]
        const tokens = drums[voice] ? [...text] : text.split(/\s+/)
        const length = beats / tokens.length
        for (const [i, token] of tokens.entries()) {
          const at = bar * beats + i * length
          if (token === '.') {
            if (!drums[voice]) for (const note of held) note.length += length
            continue
          }
          held = []
          if (token === '-') continue
          const chords = [chordAt(at), chordAt(at + length + 0.01), chordAt(at + beats / 2)]
          const pitches = drums[voice] ? [drums[voice]] : pitchesOf(token, ...chords, song.voices[voice])
          if (pitches.some(Number.isNaN)) throw new Error(`${voice}, bar ${bar + 1}: no such note: ${token}`)
          const velocity = Math.min(127, (loudness[token] ?? 96) - (at % 1 ? 10 : 0) + (at % beats ? 0 : 6))
          held = pitches.map((pitch) => ({ voice, at, length, pitch, velocity }))
          notes.push(...held)
        }
      }
    }
  }
  return notes
}

const number = (value, size) => Array.from({ length: size }, (_, i) => (value >> (8 * (size - 1 - i))) & 255)
const chunk = (name, bytes) => [...Buffer.from(name), ...number(bytes.length, 4), ...bytes]
/** A time in groups of seven bits, as MIDI files write it. */
const wait = (ticks) => [
  ...(ticks >> 14 ? [(ticks >> 14) | 128] : []),
  ...(ticks >> 7 ? [((ticks >> 7) & 127) | 128] : []),
  ticks & 127,
]

/** Every syllable is one note of the voice `melody`. */
function lyrics(song, notes, title) {
  const sung = notes.filter((note) => note.voice === 'melody')
  const lines = [`[00:00.00]${title}`]
  let syllable = 0
  for (const line of song.form.flatMap((name) => song.sections[name].words?.split(' / ') ?? [])) {
    const seconds = (sung[syllable].at * 60) / song.tempo
    lines.push(`[00:${seconds.toFixed(2).padStart(5, '0')}]${line.replaceAll('-', '')}`)
    syllable += line.split(/[ -]/).length
  }
  if (syllable !== sung.length) throw new Error(`${title}: ${syllable} syllables on ${sung.length} notes`)
  return `${lines.join('\n')}\n`
}

function midi(song, notes) {
  // Swing: the first half of every beat takes more than half of its time.
  const tick = (at) => {
    const part = at % 1
    const moved = part < 0.5 ? part * 2 * song.swing : song.swing + (part - 0.5) * 2 * (1 - song.swing)
    return Math.round((Math.floor(at) + moved) * TICKS)
  }
  const tempo = [0, 0xff, 0x51, 3, ...number(Math.round(60e6 / song.tempo), 3), 0, 0xff, 0x2f, 0]
  const tracks = [
    ...Object.entries(song.voices),
    ['drums', { program: song.kit ?? 0, volume: song.drums ?? 105, pan: 64, reverb: 20 }],
  ].map(([name, voice], i) => {
    const channel = name === 'drums' ? 9 : i < 9 ? i : i + 1
    const bytes = [0, 0xc0 | channel, voice.program]
    for (const [control, value] of [
      [7, voice.volume],
      [10, voice.pan],
      [91, voice.reverb],
    ])
      bytes.push(0, 0xb0 | channel, control, value)
    const events = notes
      .filter((note) => (name === 'drums' ? drums[note.voice] : note.voice === name))
      .flatMap(({ at, length, pitch, velocity }) => [
        [tick(at), 0x90, pitch, velocity],
        [tick(at + length) - 8, 0x80, pitch, 0],
      ])
      .sort((one, other) => one[0] - other[0] || one[1] - other[1])
    let now = 0
    for (const [at, kind, pitch, velocity] of events) {
      bytes.push(...wait(at - now), kind | channel, pitch, velocity)
      now = at
    }
    return chunk('MTrk', [...bytes, ...wait(TICKS * 4), 0xff, 0x2f, 0])
  })
  return Buffer.from([
    ...chunk('MThd', [0, 1, ...number(tracks.length + 1, 2), ...number(TICKS, 2)]),
    ...chunk('MTrk', tempo),
    ...tracks.flat(),
  ])
}

function render(score, target) {
  const song = read(readFileSync(score, 'utf8'))
  const notes = play(song)
  const { seconds = 33, title = basename(score, '.txt') } = song
  const folder = mkdtempSync(join(tmpdir(), 'songs-'))
  const [keys, sound] = [join(folder, 'song.mid'), join(folder, 'song.wav')]
  writeFileSync(keys, midi(song, notes))
  // Without its chorus (-C 0), which a mono loudspeaker would cancel out.
  execFileSync('fluidsynth', ['-ni', '-C', '0', '-g', '0.4', '-r', '44100', '-F', sound, sounds, keys], {
    stdio: 'ignore',
  })
  const shape = `highpass=f=30,acompressor=threshold=0.1:ratio=2:attack=20:release=200,apad,atrim=end=${seconds},afade=t=out:st=${seconds - 1.5}:d=1.5`
  const heard = spawnSync('ffmpeg', ['-i', sound, '-af', `${shape},ebur128`, '-f', 'null', '-'], {
    encoding: 'utf8',
  }).stderr
  const gain = -13.7 - Number(/Summary:\s+Integrated loudness:\s+I:\s+(\S+) LUFS/.exec(heard)[1])
  const finish = `${shape},volume=${gain}dB,alimiter=limit=0.8:level=false:attack=3:release=60`
  const mp3 = '-ar 44100 -c:a libmp3lame -compression_level 0 -abr 1 -b:a 84k'.split(' ')
  execFileSync('ffmpeg', [
    '-v',
    'error',
    '-y',
    '-i',
    sound,
    '-af',
    finish,
    ...mp3,
    '-metadata',
    `title=${title}`,
    target,
  ])
  if (song.form.some((part) => song.sections[part].words)) {
    writeFileSync(score.replace('.txt', '.lrc'), lyrics(song, notes, title))
  }
  rmSync(folder, { recursive: true })
}

const wanted = process.argv.slice(2)
for (const [folder, target] of Object.entries(targets)) {
  for (const file of readdirSync(join(import.meta.dirname, folder)).filter((name) => name.endsWith('.txt'))) {
    const name = basename(file, '.txt')
    if (!wanted.length || wanted.includes(name)) render(join(import.meta.dirname, folder, file), target(name))
  }
}
