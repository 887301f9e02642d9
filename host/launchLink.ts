import { once } from 'node:events'

export type LaunchLink = ReturnType<typeof createLaunchLink>
type Listener = (link: string) => void

/** The link that somebody wants the booth to open, until a page has taken it. A later one takes its place. */
export function createLaunchLink(onTaken: Listener = () => {}) {
  let waiting = ''
  let tell: Listener = () => {}

  return {
    open: (link: string) => {
      waiting = link
      tell(link)
    },

    /** For one page: hands it each link for as long as it is there. */
    createFunctions: (left: AbortSignal) => ({
      follow: async (listener: Listener) => {
        if (left.aborted) return
        tell = listener
        if (waiting) listener(waiting)
        await once(left, 'abort')
        if (tell === listener) tell = () => {}
      },
      /** A page that ends before it says so has shown nothing, and the next one is told again. */
      take: (link: string) => {
        if (link === waiting) waiting = ''
        onTaken(link)
      },
    }),
  }
}
