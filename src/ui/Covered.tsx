import { createContext, type ReactNode, useContext } from 'react'

const CoveredContext = createContext(false)

/** Whether the component lies under something else. */
export const useIsCovered = () => useContext(CoveredContext)

/** What lies under something else. As long as that is there, neither fingers nor keys reach it. */
export const Covered = ({ when, children }: { when: boolean; children: ReactNode }) => (
  <CoveredContext value={useIsCovered() || when}>
    <div style={{ display: 'contents' }} inert={when}>
      {children}
    </div>
  </CoveredContext>
)
