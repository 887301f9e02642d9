import type { Screens } from '../../shell/screens.ts'
import type { NewsItem } from './getUpdates.ts'
import { UpdateDetail } from './UpdateDetail.tsx'
import { Updates } from './Updates.tsx'

type NewsRoutes = {
  Updates: object
  UpdateDetail: { item: NewsItem }
}

declare module '../../shell/screens.ts' {
  interface Routes extends NewsRoutes {}
}

export default {
  Updates: { screen: Updates, transition: 'slideFromRight' },
  UpdateDetail: { screen: UpdateDetail, transition: 'slideFromRight' },
} satisfies Screens<NewsRoutes>
