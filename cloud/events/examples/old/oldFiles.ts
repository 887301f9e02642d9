/*
 * A second event in the older form, which fills in many more of the optional parts. Names of files
 * stand right in the description, and several parts share one: the same frame serves the animated
 * GIF, the boomerang, slow motion and video, and one picture is both the attract screen and the
 * background of photos.
 */
import type { OldEvent } from '../../event.ts'

/**
 * The type knows only the event's id and name and three members of the gallery. The rest counts as
 * unknown, so a misspelt member elsewhere passes the type check.
 */
export default {
  about: 'A test event from the older backend, with a song, backgrounds, and texts for every message.',
  accessKey: 'oldkey-200202',
  description: {
    event: { id: 200202, status: 'test', name: 'Harvest Dance', language: 'es', country_code: 'ES' },
    session: {
      available_types: ['photo'],
      count_down: 5,
      count_down_beeps: true,
      screen_flash: true,
      mirror_overlay_preview: true,
      qr_protection: false,
    },
    screen_timeouts: { sharing: 30, thanks: 8 },
    sharing: {
      gallery: {
        show_gallery: true,
        amazon_bucket_id: 'kalvion-old',
        amazon_prefix: 'events/200202/',
        amazon_region: 'us-east-1',
        token: 'harvest-dance',
      },
      email: { subject: 'Tu foto del baile', sender_name: 'Harvest Dance', photo_text: 'Aquí tienes tu foto: ' },
      sms: { sender: '+12025550143', photo_text: 'Tu foto del baile: ' },
      whatsapp: true,
      whatsapp_details: { sender: '+12025550143' },
      qr: true,
    },
    printing: { extra_prints_limit: 0 },
    branding: { color: '#0F4453', app_name: 'Harvest Dance', attract_screen: 'wedding/attract-portrait.png' },
    photo: { id: 5, background_image: 'wedding/attract-portrait.png' },
    animated_gif: { id: 1, video_id: 1, number_of_photos: 4, video_overlay: 'party/video-portrait.png' },
    boomerang_gif: { id: 1, overlay: 'party/video-portrait.png', boomerang_repeat_count: 3 },
    slomo: { id: 1, overlay: 'party/video-portrait.png', slomo_duration: 4, slomo_boomerang: true },
    video: { id: 1, overlay: 'party/video-portrait.png', max_video_duration: 20 },
    audio: 'audio/waltz.mp3',
  },
} satisfies OldEvent
