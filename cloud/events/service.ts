/*
 * Puts the event service together: `open` creates the state once, then spreads the routes of its
 * parts into one object, where a later part would replace an earlier one that has the same route.
 * The parts work on shared objects instead of looking events up anew: the list of events, the set
 * of closed ids, `findEvent` and the changes. Order counts in `open`, because the changes need the
 * files and the live channel, and the reels need `findEvent`.
 */
import type { Service } from '../service.ts'
import { createFaceSearch } from './booths/faces.ts'
import { createMirrorBox } from './booths/mirrorBox.ts'
import { createNews } from './booths/news.ts'
import { createPrompts } from './booths/prompts.ts'
import { createReports } from './booths/reports.ts'
import { createUploadAccess } from './booths/uploads.ts'
import { findAmong } from './callers.ts'
import { createChanges } from './changes/changes.ts'
import { openLiveChannel } from './changes/liveChannel.ts'
import { createChangeRoutes } from './changes/routes.ts'
import { openEvents } from './events.ts'
import { openFiles } from './files.ts'
import { createLoading } from './loading.ts'
import { oldEvents, openOldBackend } from './oldBackend.ts'
import { openBanner } from './pages/banner.ts'
import { createCodePages, type Listed } from './pages/codes.ts'
import { createSettingsPages } from './pages/settings.ts'
import { openReels } from './reels/reels.ts'

export default {
  title: 'Events',
  about: 'Where operators set up their events. Here are the codes that the booth scans to load them.',

  open(context) {
    const files = openFiles(context.data)
    const events = openEvents(context, files)
    // Old events count for the code pages and for the closed ids only. Settings, loading and the
    // booths' routes work with `events` alone.
    const listed: Listed[] = [...events, ...oldEvents]
    /** By their ids. They open again when the local services are started again. */
    const closed = new Set(listed.filter(({ isClosed }) => isClosed).map(({ id }) => id))
    const findEvent = findAmong(events)
    // A token opens the channel of its own event only: id and token have to match on the same
    // event.
    const channel = openLiveChannel(context, (id, authorization) =>
      events.some((event) => event.id === id && authorization === `Bearer ${event.token}`),
    )
    const changes = createChanges(files, channel)
    const banner = openBanner(context)
    const reels = openReels(context, findEvent)

    // The code pages, loading and the old backend hold the same `closed` set, so a change that one
    // makes in it is seen by the others. Copying it for one of them would part them.
    return {
      // For people.
      ...createCodePages(context.address, listed, closed, banner.show),
      ...createSettingsPages(events, changes, reels.list),

      // For booths.
      ...createLoading(events, files, closed, findEvent),
      ...createChangeRoutes(changes, channel, findEvent),
      ...createReports(findEvent),
      ...createUploadAccess(context.settings),
      ...createMirrorBox(findEvent),
      ...createFaceSearch(events),
      ...createPrompts(findEvent),
      ...createNews(context),
      ...banner.routes,
      ...reels.routes,
      ...openOldBackend(closed),
    }
  },
} satisfies Service
