import { NotBuilt } from '../../NotBuilt.tsx'
import type { PageProps } from '../../stagePages.tsx'

export const WaitForTurn = (props: PageProps) => <NotBuilt {...props} />
