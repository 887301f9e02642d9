import type { ReactNode } from 'react'

/** What lies under something else. As long as that is there, neither fingers nor keys reach it. */
export const Covered = ({ when, children }: { when: boolean; children: ReactNode }) => (
  <div style={{ display: 'contents' }} inert={when}>
    {children}
  </div>
)
