/*
 * The summer party with files in as many settings as possible. Plain lists name files below
 * assets/art, while settings that refer to such files by id are functions: ids are given out only
 * when an event is opened, so they can't be written down here. A file named in such a function is
 * also named in the list that belongs to it.
 */
import type { Event } from '../event.ts'
import party from './party.ts'

/**
 * Lists of one file each, which videos, slow motion and boomerangs share.
 */
const clips = { opening: ['party/opening.mp4'], closing: ['party/closing.mp4'] }
const songs = ['audio/samba.mp3', 'audio/waltz.mp3']

export default {
  ...party,
  about: 'Has a file for every kind of setting: songs, clips, backgrounds, AI scenes and styles.',
  id: 300105,
  accessKey: 'a1b2c3d4-0105-4000-8000-000000300105',
  settings: {
    ...party.settings,
    event_name: 'Summer Party with Everything',

    countdown_file: '../lotties/CountdownAnimation.json',
    thank_you_screen: 'party/closing.mp4',
    bg_background_files_user: ['wedding/attract-portrait.png', 'wedding/attract-landscape.png'],

    video_pre: clips.opening,
    video_post: clips.closing,
    video_effects: JSON.stringify([{ id: 'one', key: 'bounce', timeStart: 0.2, timeEnd: 0.6, countable: true }]),
    video_effects_files: ['party/video-portrait.png', 'party/video-landscape.png'],
    video_audio: songs,
    video_audio_type: 'jukebox',
    slomo_pre: clips.opening,
    slomo_post: clips.closing,
    slomo_boomerang: true,
    slomo_effects_files: ['party/video-portrait.png'],
    slomo_audio: ['audio/samba.mp3'],
    slomo_audio_type: 'audio',
    boomerang_pre: clips.opening,
    boomerang_post: clips.closing,
    boomerang_effects_files: ['wedding/gif-portrait.png'],
    boomerang_audio: ['audio/waltz.mp3'],
    boomerang_audio_type: 'music_template',
    gif_animated_effects_files: ['wedding/gif-portrait.png', 'wedding/gif-landscape.png'],
    // Without a type: two songs make a jukebox.
    gif_animated_audio: songs,

    pe_ai_faceswap_files: ['guests/couple.png', 'guests/family.png'],
    // Only the second of the two files gets a prompt, so this also covers a picture without one.
    pe_ai_faceswap_prompts: (idOf) => [{ id: idOf('guests/family.png'), prompt: 'A family at the royal court' }],
    pe_ai_generative_files: ['guests/friends.png'],
    pe_ai_generative_prompts: (idOf) => [{ id: idOf('guests/friends.png'), prompt: 'Friends on the moon' }],
    pe_ai_worldswap_files: ['guests/kids.png'],
    pe_ai_worldswap_prompts: (idOf) => [{ id: idOf('guests/kids.png'), prompt: 'Children in a jungle' }],
    pe_ai_cartoon_files: ['guests/couple.png'],
    // This picture is in pe_ai_faceswap_files as well, but has its prompt only here: prompts are
    // kept for each setting.
    pe_ai_cartoon_prompts: (idOf) => [{ id: idOf('guests/couple.png'), prompt: 'Heroes of a comic' }],
    pe_ai_upload_files: ['guests/family.png'],

    customize_filters_clothes: ['wedding/logo.png'],
    customize_filters_background: ['wedding/plain.png'],
    customize_filters_background_mask: ['wedding/photo-portrait.png'],
    customize_filters_custom_filter_files: ['brand/icon-512.png', 'brand/icon-192.png'],
    // Here, too, one of two files has no entry: the smaller icon goes without name, prompt and
    // seed.
    customize_filters_custom_filter_prompts: (idOf) => [
      { id: idOf('brand/icon-512.png'), name: 'Violet', prompt: 'Everything in violet', seed: 7 },
    ],
    customize_filters_custom_composition_files: ['party/photo-portrait.png', 'party/photo-landscape.png'],
    // Unlike above, `id` is the entry's own and not a file's. The files are in `files`, where the
    // two names become two ids in the same order.
    customize_filters_custom_composition_relation: (idOf) => [
      {
        id: 'composition-1',
        name: 'On the platform',
        prompt: 'Guests on a turning platform',
        files: ['party/photo-portrait.png', 'party/photo-landscape.png'].map(idOf),
      },
    ],
  },
} satisfies Event
