import { AISelector } from '../../../ai/guests/scenes/AISelector.tsx'
import type { PageProps } from '../../stagePages.tsx'

/** The guests choose the scene of their AI picture. */
export const ChooseScene = ({ session, state: { layout }, answer }: PageProps) => (
  <AISelector
    template={layout.template}
    onClose={() => session.onBack(true)}
    onConfirm={(photoAISelectedID) => answer({ photoAISelectedID })}
  />
)
