/** Samples a second. */
export const RATE = 22050

/** A plucked string, `pitch` semitones above the lowest C, `time` seconds after its start. */
export const pluck = (pitch, time) => {
  const phase = 2 * Math.PI * 65.41 * 2 ** (pitch / 12) * time
  return Math.min(1, time / 0.004) * Math.exp(-time * 5) * (Math.sin(phase) + 0.4 * Math.sin(2 * phase))
}
