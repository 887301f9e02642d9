import type { Screens } from '../../app/screens.ts'

type NewsRoutes = {
  Updates: object
  UpdateDetail: { item: unknown }
}

declare module '../../app/screens.ts' {
  interface Routes extends NewsRoutes {}
}

export default {
  Updates: { transition: 'slideFromRight' },
  UpdateDetail: { transition: 'slideFromRight' },
} satisfies Screens<NewsRoutes>
