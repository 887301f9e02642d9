// Speaks the mirror booth's lines in four voices, and writes an MP3 for each into audios/. The voices are free for any use.
//   apt-get install festival festvox-us-slt-hts festvox-ca-ona-hts htsengine ffmpeg
//   node assets/mirrorBooth/voices/voices.mjs
import { execFileSync } from 'node:child_process'
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import { syllables } from './spanish.mjs'

const lines = {
  en: {
    'Strike a pose/Before-capture': [
      'Strike a pose!',
      'Big smiles, everyone!',
      'Look right at the camera!',
      'Say cheese!',
      'Show us your best smile!',
      'Get closer together!',
      'Ready? Here it comes!',
      'Give us your funniest face!',
      'Hold that pose!',
      'Chin up, and smile!',
      'All eyes on the camera!',
      "Let's make it a good one!",
    ],
    'Photo transition animations/Inbetween': [
      'That looks great!',
      'Beautiful!',
      'Wow, what a picture!',
      'You look fantastic!',
      'Perfect!',
      'Nice one!',
      'I love it!',
      'You were born for this!',
      'That one is a keeper!',
      'Great job!',
      'Amazing!',
      'What a team!',
    ],
    'Countdown/Countdown': ['one', 'two', 'three', 'four', 'five', 'six', 'seven', 'eight', 'nine', 'ten'],
    'Thank you/Thank-you': 'Thank you! See you next time!',
    'Choose a scene/Choose-a-scene': 'Choose a scene you like!',
    'Sharing/Share-your-file': 'How would you like to get your picture?',
  },
  es: {
    'Strike a pose/Before-capture': [
      '¡Una pose de estrella!',
      '¡Una sonrisa bien grande!',
      '¡Todos a la cámara!',
      '¡Digan patata!',
      '¡Arriba esa sonrisa!',
      '¡Más cerca, que salgan todos!',
      '¿Listos? ¡Ahí va!',
      '¡Su cara más divertida!',
      '¡Que nadie se mueva!',
      '¡Miren aquí arriba!',
      '¡Todos bien guapos!',
      '¡Que se vea esa alegría!',
    ],
    'Photo transition animations/Inbetween': [
      '¡Qué bien ha salido!',
      '¡Preciosa!',
      '¡Vaya foto!',
      '¡Están fantásticos!',
      '¡Perfecto!',
      '¡Muy buena!',
      '¡Me encanta!',
      '¡Han nacido para esto!',
      '¡Esta es para enmarcar!',
      '¡Muy bien hecho!',
      '¡Increíble!',
      '¡Vaya equipo!',
    ],
    'Countdown/Countdown': ['uno', 'dos', 'tres', 'cuatro', 'cinco', 'seis', 'siete', 'ocho', 'nueve', 'diez'],
    'Thank you/Thank-you': '¡Muchas gracias! ¡Hasta pronto!',
    'Choose a scene/Choose-a-scene': '¿Qué escena les gusta más?',
    'Sharing/Share-your-file': '¿Cómo quieren recibir su foto?',
  },
}

/** One woman for each language; a longer throat and a lower tone make a man of her. */
const speakers = {
  en: { voice: 'cmu_us_slt_arctic_hts', model: 'us/cmu_us_slt_arctic_hts/hts/cmu_us_slt_arctic_hts', throat: '0.50' },
  es: { voice: 'upc_ca_ona_hts', model: 'catalan/upc_ca_ona_hts/hts/upc_ca_ona', throat: '0.48' },
}
const woman = ['-fm', '1', '-jf', '1.2']
const man = (throat) => ['-fm', '-8', '-a', throat]

const work = mkdtempSync(join(tmpdir(), 'voices-'))
const target = join(import.meta.dirname, '../audios')

for (const [language, texts] of Object.entries(lines)) {
  const said = Object.entries(texts).flatMap(([name, text]) =>
    Array.isArray(text) ? text.map((line, index) => [name, `-${index + 1}`, line]) : [[name, '', text]],
  )
  const { voice, model, throat } = speakers[language]
  describe(
    voice,
    language === 'es' ? inCatalanLetters(said.map(([, , line]) => line)) : { lines: said.map(([, , line]) => line) },
  )
  for (const [sex, settings] of [
    ['female', woman],
    ['male', man(throat)],
  ])
    said.forEach(([name, number], index) => {
      const wave = join(work, 'line.wav')
      const speed = name.startsWith('Countdown') ? '0.8' : '0.92'
      const spoken = ['-m', `/usr/share/festival/voices/${model}.htsvoice`, '-r', speed, ...settings]
      execFileSync('hts_engine', [...spoken, '-ow', wave, join(work, `${index}.lab`)])
      const file = join(target, `${name}-${language}-${sex}${number}.mp3`)
      mkdirSync(dirname(file), { recursive: true })
      // Numbers have a second each and must sound at once, so the silence at both ends goes.
      const trim = (threshold) => `silenceremove=start_periods=1:start_threshold=${threshold}dB`
      const level = `highpass=f=80,volume=${0.16 / loudness(wave)}`
      const filters = `${level},${trim(-45)},areverse,${trim(-60)},areverse,alimiter=level=0`
      const form = '-ac 1 -ar 32000 -b:a 64k'.split(' ')
      execFileSync('ffmpeg', ['-v', 'error', '-y', '-i', wave, '-af', filters, ...form, file])
    })
}
rmSync(work, { recursive: true })

/** Of the words alone, without the silence around them. */
function loudness(wave) {
  const bytes = readFileSync(wave).subarray(44)
  const squares = Array.from({ length: bytes.length >> 1 }, (_, at) => (bytes.readInt16LE(at * 2) / 32768) ** 2)
  const heard = squares.filter((square) => square > 0.0001)
  return Math.sqrt(heard.reduce((sum, square) => sum + square, 0) / heard.length)
}

/** Festival writes how each line sounds and is stressed, which `hts_engine` then speaks. */
function describe(voice, { lines, words = '' }) {
  const say = (line, index) =>
    `(set! labels "${join(work, `${index}.lab`)}") (utt.synth (eval (list 'Utterance 'Text ${JSON.stringify(line)})))`
  const script = `(voice_${voice})
${words}
(set! hts_synth_pre_hooks (list (lambda (utt)
  (let ((file (fopen labels "w")))
    (mapcar (lambda (label) (format file "%s" label)) (hts_dump_feats_string_list utt hts_feats_list))
    (fclose file)))))
${lines.map(say).join('\n')}`
  writeFileSync(join(work, 'lines.scm'), script)
  execFileSync('festival', ['-b', join(work, 'lines.scm')])
}

/** The voice would read Spanish by Catalan rules, so each word gets a name of its own, and that name its sounds. */
function inCatalanLetters(lines) {
  const letters = /[a-záéíóúüñ]+/g
  const words = [...new Set(lines.join(' ').toLowerCase().match(letters))]
  const name = (word) =>
    `fa${[...String(words.indexOf(word)).padStart(3, '0')].map((digit) => 'badedifogulameniporu'.substr(digit * 2, 2)).join('')}`
  return {
    lines: lines.map((line) => line.toLowerCase().replace(/[¡¿]/g, '').replace(letters, name)),
    words: words.map((word) => `(lex.add.entry '("${name(word)}" nil (${syllables(word)})))`).join('\n'),
  }
}
