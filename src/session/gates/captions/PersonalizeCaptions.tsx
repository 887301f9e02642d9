import { NotBuilt } from '../../NotBuilt.tsx'
import type { PageProps } from '../../stagePages.tsx'

export const PersonalizeCaptions = (props: PageProps) => <NotBuilt {...props} />
