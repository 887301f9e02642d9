/*
 * The summer party with lists of effects for its moving pictures. `list` turns short descriptions
 * into the JSON that a setting holds, and lets an effect last from 0 to 1 unless it says
 * otherwise, because its own times are spread last. So 'monochrome' with a start of 0.6 ends at 1,
 * and 'overlay_black' covers everything.
 */
import type { Event } from '../event.ts'
import party from './party.ts'

/** As the backend holds a list: it knows effects by their keys. Times are fractions of the finished video. */
const list = (...effects: { key: string; timeStart?: number; timeEnd?: number }[]) =>
  JSON.stringify(
    effects.map((effect, index) => ({
      id: `c0ffee00-0000-4000-8000-00000030011${index}`,
      effect: effect.key,
      timeStart: 0,
      timeEnd: 1,
      countable: true,
      ...effect,
    })),
  )

/**
 * In a finished video of 10 seconds, 'b&w_color_h' would last from second 3 to second 7.
 */
export default {
  ...party,
  about: 'Its videos have effects, clips before and after, and music. Guests name who gets them while they are made.',
  id: 300111,
  accessKey: 'a1b2c3d4-0111-4000-8000-000000300111',
  settings: {
    ...party.settings,
    event_name: 'Summer Party with Films',
    video_maximum_duration: 8,
    early_sharing: true,
    sharing_method_sms: true,
    sharing_method_whatsapp: true,

    video_pre: 'party/opening.mp4',
    video_post: 'party/closing.mp4',
    video_effects: list({ key: 'b&w_color_h', timeStart: 0.3, timeEnd: 0.7 }, { key: 'overlay_black' }),
    // The name tells which effect the clip is for.
    video_effects_files: ['party/overlay_black_confetti.mp4'],

    slomo_effects: list({ key: 'slomo', timeStart: 0.3, timeEnd: 0.7 }, { key: 'monochrome', timeStart: 0.6 }),
    slomo_audio: ['audio/waltz.mp3'],
    slomo_audio_type: 'audio',

    boomerang_effects: list({ key: 'crt_2', timeStart: 0.5 }),
    boomerang_audio: ['audio/samba.mp3', 'audio/waltz.mp3'],
    boomerang_audio_type: 'jukebox',
    boomerang_jukebox_random: false,

    gif_animated_effects: list({ key: 'collage_2x2' }),
  },
} satisfies Event
