import type { ReactNode } from 'react'
import { CoveredContext, useIsCovered } from '../shell/navigation.ts'

/** What lies under something else. As long as that is there, neither fingers nor keys reach it. */
export const Covered = ({ when, children }: { when: boolean; children: ReactNode }) => (
  <CoveredContext value={useIsCovered() || when}>
    <div style={{ display: 'contents' }} inert={when}>
      {children}
    </div>
  </CoveredContext>
)
