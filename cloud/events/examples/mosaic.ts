/*
 * The summer party with only its photo template, and with the other sessions that it names
 * switched off. The wall has 6 columns and 3 rows, which makes the 18 photos that `about` speaks
 * of; a change of either number has to be made there and in the test, too.
 */
import type { Event } from '../event.ts'
import party from './party.ts'

export default {
  ...party,
  about: 'With a photo mosaic: 18 photos of guests fill a wall, and show a picture together.',
  id: 300109,
  accessKey: 'a1b2c3d4-0109-4000-8000-000000300109',
  templates: { photo: ['party/photo-portrait'] },
  settings: {
    ...party.settings,
    event_name: 'Summer Party with a Mosaic',
    show_slomo: false,
    show_video: false,
    show_burst_gif: false,
    show_boomerang: false,
    mosaic_layout_enable_photo: true,
    mosaic_layout_artwork_file: 'party/mosaic.png',
    mosaic_layout_columns: 6,
    mosaic_layout_rows: 3,
    mosaic_marking_wall_border_color: '#9AD9BC',
    mosaic_marking_wall_background_color: '#0F4453',
    mosaic_marking_wall_text_color: '#FFF3DC',
    mosaic_marking_photo_text_color: '#FFF3DC',
    mosaic_marking_photo_text_stroke_color: '#0F4453',
    mosaic_marking_photo_text_alignment: 'right',
  },
} satisfies Event
