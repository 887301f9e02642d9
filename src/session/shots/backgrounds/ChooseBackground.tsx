import { NotBuilt } from '../../NotBuilt.tsx'
import type { PageProps } from '../../stagePages.tsx'

export const ChooseBackground = (props: PageProps) => <NotBuilt {...props} />
