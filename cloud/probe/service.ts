/*
 * Answers a GET of its root with "online"; Node's HTTP server adds the Date header, which carries
 * the time.
 */
import type { Service } from '../service.ts'

export default {
  title: 'Internet',
  about: 'The address that the booth asks to learn whether it is online, and what time it is.',
  open: () => ({ 'GET /': () => new Response('online') }),
} satisfies Service
