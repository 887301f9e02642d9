import { KalvionSessionType, SlomoRates, Stabilisation } from '../../core/enums.ts'
import type { Size } from '../../core/media/boxes.ts'
import { findHDRFilters } from '../../core/media/convertFilm.ts'
import {
  executeWithArguments,
  getPictureRate,
  getVideoBitRatio,
  getVideoDuration,
  hasSound,
} from '../../core/media/ffmpeg.ts'
import { sortVideoFilter, VideoEffect } from '../../core/media/videoEffects.ts'
import type { Preferences } from '../../core/preferences.ts'
import type { TextKey } from '../../i18n/i18n.ts'
import { makeFolder, remove } from '../../platform/files.ts'
import { type Bitrate, getOutputResolution } from '../arguments.ts'
import { getSlowness } from '../duration.ts'
import { metaDataFilter } from '../effects/metaDataFilter.ts'
import { selectedFilter } from '../effects/selectedFilter.ts'
import { audioProcessFilter, mixAudioFiles, overlayFilter, postProcessFilter, trimAudio } from './finish.ts'
import { type FilmParams, type FilmPlan, planFilm } from './plan.ts'
import { slomoFilter } from './slomo.ts'
import * as stages from './stages.ts'

/** What a film is made for, and where. */
export type FilmJob = {
  readonly params: FilmParams
  readonly preferences: Readonly<Preferences>
  /** Files on the way have it in their names, so that none of them meets those of another film. */
  readonly fileName: string
  readonly folder: string
  readonly signal: AbortSignal
  say(status: TextKey): void
}

/** Seconds. */
export type Film = { path: string; duration: number }

type MakeList = (output: string) => readonly string[] | Promise<readonly string[]>

const { animatedVideoGif, boomerang, slomo, video } = KalvionSessionType

/** Of photos, and of a recording that doesn't tell its own. */
const USUAL_BITRATE = 8_000_000
/** Pictures per second. What was filmed with no more than usual would stutter in slow motion. */
const SMOOTHER = 44
/** Pictures per second. Where there are fewer, the machine was too busy to keep them, or the camera gives no more. */
const SPARSE = 24

/** Entries of the effect list that the retiming has used. */
const timings: readonly string[] = [VideoEffect.BOOMERANG, VideoEffect.SLOMO_TIMING]

/**
 * Makes a film of a recording or of photos, with one run of FFmpeg after the other: each reads the file of the one before.
 * Throws when there will be none.
 */
export class ProcessVideo {
  private readonly job: FilmJob
  private readonly plan: FilmPlan
  private readonly size: Size
  /** What begins with it was made here. */
  private readonly ownFiles: string
  private source: { bitrate: Bitrate; duration: number; rate?: number } = { bitrate: USUAL_BITRATE, duration: 0 }

  constructor(job: FilmJob) {
    this.job = job
    this.plan = planFilm(job.params, job.preferences)
    this.size = getEvenSize(job.params.template)
    this.ownFiles = `${job.folder}/${job.fileName.replace('.mp4', '')}-`
  }

  async ofPhotos(frames: readonly string[]) {
    const { size, bitrate, plan } = this
    this.job.say('PROCESS_CROP')
    return this.finish(
      await this.run('film.mp4', (output) => stages.burstFilter(frames, output, plan.frameDuration, bitrate, size)),
    )
  }

  async ofRecording(recording: string) {
    const clip = await this.prepare(recording)
    this.job.say('PROCESS_CROP')
    return this.finish(await this.retime(clip), clip)
  }

  private async finish(film: string, clip?: string): Promise<Film> {
    const stamped = await this.run('stamped.mp4', (output) => metaDataFilter(film, output), film)
    this.job.say('PROCESS_FILTERS')
    const framed = await this.addFrame(await this.addEffects(stamped, clip))
    return this.addSound(this.isGif ? framed : await this.addRolls(framed), clip)
  }

  private get isGif() {
    return this.job.params.sessionType === animatedVideoGif
  }

  /** Of all stages before the sound. */
  private get bitrate() {
    if (this.job.params.sessionType === slomo) return 0
    return this.plan.isGoPro ? 2 * Number(this.source.bitrate) : this.source.bitrate
  }

  /** Answers the file that the stage has made, in place of those that nobody needs any more then. */
  private async run(name: string, list: MakeList, ...replaced: string[]) {
    const made = await this.attempt(name, list, ...replaced)
    if (!made) throw new Error(`the stage "${name}" gave nothing`)
    return made
  }

  /** For what guests' film can do without: an operator's broken file must not cost an evening's results. */
  private async attempt(name: string, list: MakeList, ...replaced: string[]) {
    const output = this.ownFiles + name
    const isMade = await executeWithArguments([...(await list(output))], this.job.signal)
    // All stages of a long film together would fill the disk. The recording is somebody else's.
    const useless = (isMade ? replaced : [output]).filter((file) => file.startsWith(this.ownFiles))
    await Promise.all(useless.map(remove))
    return isMade ? output : undefined
  }

  /** The recording as all stages need it: with a sound track, without the end that operators don't want, and steady. */
  private async prepare(recording: string) {
    const { stabilisation: level, trimsEnd, frameDuration } = this.plan
    const [bitrate = USUAL_BITRATE, length = frameDuration, rate, isHeard] = await Promise.all([
      getVideoBitRatio(recording),
      getVideoDuration(recording),
      getPictureRate(recording),
      hasSound(recording),
      // What operators try out again has left nothing there before.
      makeFolder(this.job.folder),
    ])
    const duration = Number(length)
    this.source = { bitrate, duration, rate }
    const clip = isHeard ? recording : await this.run('heard.mp4', (output) => stages.addSilence(recording, output))
    // Nothing would be left of a very short one.
    const cut =
      trimsEnd && duration > 1.5
        ? await this.run('cut.mp4', (output) => stages.trimVideo(clip, output, duration, this.bitrate), clip)
        : clip
    if (level === Stabilisation.OFF || this.isGif) return cut
    this.job.say('PROCESS_STABILISING')
    const movements = await this.run('movements.trf', (output) => stages.createTRF(cut, output, level))
    const steady = (output: string) => stages.stabilizeVideo(cut, output, movements, level)
    return this.run('steady.mp4', steady, cut, movements)
  }

  /** The clip in the film's size and time. */
  private async retime(clip: string) {
    const { size, bitrate, plan } = this
    switch (this.job.params.sessionType) {
      case slomo:
        return this.slowDown(clip)
      case boomerang: {
        const { boomerangRepeats: repeats, boomerangSpeed: speed } = plan
        const { rate } = this.source
        // The filters reckon with even pictures: two or three would last almost twice as long, and one that stays until the
        // end of its clip no longer than the others.
        const first = rate && rate < SPARSE ? 'fps=30' : undefined
        const film = await this.run('film.mp4', (output) =>
          stages.boomerangFilter(clip, output, bitrate, repeats, size, first),
        )
        if (speed === 1) return film
        return this.run('quick.mp4', (output) => stages.boomerangSpeedFilter(film, output, speed, bitrate), film)
      }
      default:
        return this.run('film.mp4', (output) => stages.videoFilter(clip, output, bitrate, size))
    }
  }

  private async slowDown(clip: string) {
    const { size, plan, bitrate } = this
    const { effects, exportFps, slomoRate } = plan
    const smoother =
      (slomoRate === SlomoRates._30 &&
        (await this.attempt('smoother.mp4', (output) => stages.changeFpsFilter(clip, output, bitrate, SMOOTHER)))) ||
      ''
    const slow = (output: string) =>
      slomoFilter({
        input: smoother || clip,
        output,
        bitrate,
        slowness: getSlowness(slomoRate),
        ranges: effects.filter(({ effect }) => effect === VideoEffect.SLOMO_TIMING),
        duration: this.source.duration,
        isBoomerang: effects.some(({ effect }) => effect === VideoEffect.BOOMERANG),
        size,
        exportFps,
      })
    return this.run('film.mp4', slow, smoother)
  }

  private async addEffects(film: string, clip?: string) {
    const { preferences, params } = this.job
    const { sessionType, previewEffect } = params
    const { exportFps, duration: expectedDuration } = this.plan
    const effects = this.plan.effects.filter(({ effect }) => !timings.includes(effect)).toSorted(sortVideoFilter)
    let latest = film
    for (const [index, entry] of effects.entries()) {
      const input = latest
      // Only a plain video is as long as what was recorded, and still has its sound.
      const reference = (sessionType === video && clip) || input
      const { bitrate, size } = this
      const settings = { sessionType, entry, bitrate, size, exportFps, expectedDuration, previewEffect, preferences }
      const add = (output: string) => selectedFilter({ input, output, reference, ...settings })
      latest = (await this.attempt(`effect-${index}.mp4`, add, input)) ?? input
    }
    return latest
  }

  private async addFrame(film: string) {
    const add = (picture: string) => (output: string) => overlayFilter(film, output, this.bitrate, this.size, picture)
    const { overlay } = this.plan
    const framed = overlay && (await this.attempt('framed.mp4', add(overlay), film))
    return framed || this.run('unframed.mp4', add(''), film)
  }

  private async addRolls(film: string) {
    this.job.say('PROCESS_VIDEO')
    const { preRoll, postRoll } = this.plan
    const fit = async (name: string, roll?: string) => {
      if (!roll) return ''
      // Phones film in HDR.
      const first = await findHDRFilters(roll)
      const list = (output: string) => stages.videoFilter(roll, output, this.bitrate, this.size, first)
      return (await this.attempt(name, list)) ?? ''
    }
    const [before, after] = [await fit('before.mp4', preRoll), await fit('after.mp4', postRoll)]
    const join = (output: string) => postProcessFilter(film, output, before, after, this.bitrate)
    return this.run('whole.mp4', join, film, before, after)
  }

  private async addSound(film: string, clip?: string): Promise<Film> {
    this.job.say('PROCESS_AUDIO')
    const duration = Number(await getVideoDuration(film)) || this.plan.duration
    const music = await this.getMusic(clip)
    const ending = music?.split('.').at(-1)
    const trim = (output: string) => trimAudio(music ?? '', output, duration)
    const song = (music && (await this.attempt(`song.${ending}`, trim, music))) || ''
    const bitrate = this.getFinalBitrate(duration)
    const add = (output: string) => audioProcessFilter(film, output, song, bitrate)
    const path = await this.run('finished.mp4', add, film, song, clip ?? '')
    return { path, duration }
  }

  private async getMusic(clip?: string) {
    const { music, musicBeneath, musicDelay } = this.plan
    if (!musicBeneath || !clip) return music
    const mix = (output: string) => mixAudioFiles(clip, musicBeneath, output, musicDelay)
    return (await this.attempt('mix.mp3', mix)) || music
  }

  private getFinalBitrate(duration: number) {
    if (this.job.params.sessionType === slomo) return 0
    const { quality, targetSize } = this.plan
    const bitrate = Number(this.source.bitrate)
    return targetSize ? Math.min((targetSize * 8_000_000) / duration, bitrate) : bitrate * quality
  }
}

/** Films have even sides. Those for large templates have half their size, and need it even then. */
function getEvenSize(template: Size): Size {
  const step = getOutputResolution(template).width === template.width ? 2 : 4
  const fit = (side: number) => Math.floor(side / step) * step
  return { width: fit(template.width), height: fit(template.height) }
}
