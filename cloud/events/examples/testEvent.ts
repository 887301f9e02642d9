import type { Event } from '../event.ts'
import wedding from './wedding.ts'

export default {
  ...wedding,
  about: 'A test event: its operator still tries it out.',
  id: 300102,
  accessKey: 'a1b2c3d4-0102-4000-8000-000000300102',
  isTest: true,
  settings: { ...wedding.settings, event_name: 'Emma & Noah (test)' },
} satisfies Event
