import { NotBuilt } from '../../NotBuilt.tsx'
import type { PageProps } from '../../stagePages.tsx'

export const WaitForCode = (props: PageProps) => <NotBuilt {...props} />
