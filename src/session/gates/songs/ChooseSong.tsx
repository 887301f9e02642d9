import { NotBuilt } from '../../NotBuilt.tsx'
import type { PageProps } from '../../stagePages.tsx'

export const ChooseSong = (props: PageProps) => <NotBuilt {...props} />
