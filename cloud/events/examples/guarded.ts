/*
 * The ordinary event under another name, with its menu protected by a QR code instead of a
 * passcode.
 */
import type { Event } from '../event.ts'
import ordinary from './ordinary.ts'

export default {
  ...ordinary,
  about: 'Its menu asks for its own code.',
  id: 300107,
  accessKey: 'a1b2c3d4-0107-4000-8000-000000300107',
  settings: { ...ordinary.settings, event_name: 'Harbour Festival', app_protection_mode: 'qr_code' },
} satisfies Event
