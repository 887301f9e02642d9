/*
 * The ordinary event with a passcode and a PIN. Both are strings, since as numbers they would lose
 * the zero that they start with.
 */
import type { Event } from '../event.ts'
import ordinary from './ordinary.ts'

export default {
  ...ordinary,
  about: 'Its menu takes the passcode 01234, and its idle lock the PIN 0815 once it is switched on.',
  id: 300106,
  accessKey: 'a1b2c3d4-0106-4000-8000-000000300106',
  settings: {
    ...ordinary.settings,
    event_name: 'School Ball',
    app_protection_mode: 'passcode',
    passcode: '01234',
    idle_lock_screen_pin: '0815',
    idle_lock_screen_start_time: '20:00',
  },
} satisfies Event
