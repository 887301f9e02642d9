import { StyleWizard } from '../../../ai/guests/styles/StyleWizard.tsx'
import type { PageProps } from '../../stagePages.tsx'

/** The guests choose the style of their AI picture. */
export const ChooseStyle = ({ session, answer }: PageProps) => (
  <StyleWizard onClose={() => session.onBack(true)} onConfirm={(options) => answer({ options })} />
)
