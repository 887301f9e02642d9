import { WizardFooter } from '../../../ai/guests/styles/WizardFooter.tsx'
import type { PageProps } from '../../stagePages.tsx'
import { useAbandoned } from '../../useAbandoned.ts'

/** The guests look at their selfie, which fills the screen, and may take it again. */
export function JudgeSelfie({ session, answer }: PageProps) {
  const goOn = () => answer({ accepted: true })
  // They have asked for their picture.
  useAbandoned(session, goOn)
  return <WizardFooter progress={100} onRetake={() => answer({ accepted: false })} onNext={goOn} />
}
