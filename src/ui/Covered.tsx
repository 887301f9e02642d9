import { type ReactNode, useContext } from 'react'
import { CoveredContext } from '../app/navigation.ts'

/** What lies under something else. As long as that is there, neither fingers nor keys reach it. */
export function Covered({ when, children }: { when: boolean; children: ReactNode }) {
  const covered = useContext(CoveredContext)
  return (
    <div style={{ display: 'contents' }} inert={when}>
      <CoveredContext value={when || covered}>{children}</CoveredContext>
    </div>
  )
}
