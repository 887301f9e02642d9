/*
 * An event in the older backend's nested form, whose frame is given as a picture and a file of
 * positions. The tests look it up as 'old' and expect its name on a page.
 */
import type { OldEvent } from '../../event.ts'

/**
 * The id is repeated in the key and in the prefix, and nothing keeps the three alike.
 */
export default {
  about: 'From the older backend, with a frame of its own.',
  accessKey: 'oldkey-200201',
  description: {
    event: { id: 200201, status: 'active', name: 'Village Fair', language: 'en', country_code: 'US' },
    session: { available_types: ['photo'], count_down: 3, count_down_beeps: true },
    screen_timeouts: { sharing: 20, thanks: 5 },
    sharing: {
      gallery: {
        show_gallery: true,
        amazon_bucket_id: 'kalvion-old',
        amazon_prefix: 'events/200201/',
        amazon_region: 'us-east-1',
        token: 'village-fair',
      },
      email: {
        subject: 'Your photo from the village fair',
        sender_name: 'Village Fair',
        photo_text: 'Here is your photo: ',
      },
      qr: true,
    },
    printing: { extra_prints_limit: 0 },
    photo: { overlay: 'party/photo-portrait.png', positioning: 'party/photo-portrait.json' },
  },
} satisfies OldEvent
