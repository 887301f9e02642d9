/*
 * Answers a booth's search for the photos of a guest by the name sent along, not by looking at the
 * picture.
 */
import type { Routes } from '../../service.ts'
import { refuse } from '../callers.ts'
import { account } from '../event.ts'
import type { OpenEvent } from '../events.ts'

export const createFaceSearch = (events: readonly OpenEvent[]): Routes => ({
  /** The photos that show a face. Whoever calls themselves "Nobody" is in none. */
  'POST /:env/photo_indexer/search/:id': async ({ request, params, query }) => {
    const event = events.find(({ id }) => id === params.id)
    // An unknown event and a wrong token get the same refusal, and both are checked before the
    // form is read.
    if (!event || request.headers.get('event-token') !== account.token) return refuse()
    const face = (await request.formData()).get('file')
    if (!query.has('name') || !(face instanceof File)) return Response.json({}, { status: 400 })
    const results = query.get('name') === 'Nobody' ? [] : [{ file: '1-20260912-200000.000-photo-4x6.jpg' }]
    return Response.json({ data: { results } })
  },
})
