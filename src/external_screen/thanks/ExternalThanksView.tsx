import { brandingFile } from '../../branding/backgrounds/chooseBackground.ts'
import { useWait } from '../../core/clock.ts'
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { useOnce } from '../../core/hooks/useOnce.ts'
import { useFromPreferences, usePreference } from '../../core/preferences.ts'
import { fileAddress } from '../../platform/files.ts'
import { findAnimation } from '../animations/slots.ts'
import { TvAnimation } from '../animations/TvAnimation.tsx'
import { ExternalScreen } from '../ExternalScreen.tsx'
import { readTelevision, useIsMirrored } from '../modes.ts'
import css from './ExternalThanksView.module.css'

type Props = {
  /** The booth waits no longer. Called once. */
  animationFinished: () => void
}

/** Thanks the guests on the television that has shown their session. */
export const ExternalThanksView = (props: Props) => useIsMirrored() && <TelevisionThanks {...props} />

/** The television never keeps guests longer. */
export const LONGEST_THANKS = 3000

function TelevisionThanks({ animationFinished }: Props) {
  const end = useOnce(animationFinished)
  useWait(LONGEST_THANKS, end)
  // What isn't there ends at once. Guests are to read the booth's own thanks then.
  const isThere = !!useAnswer(findAnimation, 'thanks', usePreference('exScreenThanksAnimation'))
  const logo = useFromPreferences((now) => {
    const { appBrandingEventLogo: file } = now
    return readTelevision(now).companyLogo && file ? brandingFile(now, file) : ''
  })
  return (
    <ExternalScreen>
      <div className={css.page}>
        <TvAnimation slot="thanks" resizeMode="cover" onEnd={() => isThere && end()} />
      </div>
      {logo && <img className={css.logo} src={fileAddress(logo)} alt="" />}
    </ExternalScreen>
  )
}
