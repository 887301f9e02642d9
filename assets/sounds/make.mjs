// Writes the countdown's beeps beside this script: node assets/sounds/make.mjs
import { writeFileSync } from 'node:fs'

const RATE = 22050

/** A soft bell: a tone and its octave, which fade. `starts` are the seconds at which it sounds. */
function beeps(length, frequency, starts) {
  const samples = new Int16Array(length * RATE)
  for (const start of starts) {
    for (let sample = Math.round(start * RATE); sample < samples.length; sample++) {
      const time = sample / RATE - start
      const loudness = Math.min(1, time / 0.004) * Math.exp(-time * 22)
      const tone = Math.sin(2 * Math.PI * frequency * time) + 0.3 * Math.sin(4 * Math.PI * frequency * time)
      samples[sample] += loudness * tone * 0.55 * 32767
    }
  }
  return samples
}

function save(name, samples) {
  const header = Buffer.alloc(44)
  header.write('RIFF')
  header.writeUInt32LE(36 + samples.byteLength, 4)
  header.write('WAVEfmt ', 8)
  header.writeUInt32LE(16, 16)
  header.writeUInt16LE(1, 20) // PCM
  header.writeUInt16LE(1, 22) // one channel
  header.writeUInt32LE(RATE, 24)
  header.writeUInt32LE(RATE * 2, 28)
  header.writeUInt16LE(2, 32)
  header.writeUInt16LE(16, 34)
  header.write('data', 36)
  header.writeUInt32LE(samples.byteLength, 40)
  writeFileSync(new URL(name, import.meta.url), Buffer.concat([header, Buffer.from(samples.buffer)]))
}

save('CountdownBeepSingle.wav', beeps(0.4, 880, [0]))
save('CountdownBeepMultiple.wav', beeps(1, 1175, [0, 0.2, 0.4, 0.6, 0.8]))
