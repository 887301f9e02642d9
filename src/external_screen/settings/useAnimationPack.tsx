import { useState } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import { getEntries } from '../../shell/navigation.ts'
import { ErrorSheet } from '../../ui/sheet/ErrorSheet.tsx'
import { LoaderSheet } from '../../ui/sheet/LoaderSheet.tsx'
import { checkIfTvAnimationsExist, downloadTvAnimations } from '../animations/pack.ts'

/** For what needs the television's animations: unpacks them before it, or says that this failed. The page draws `notice`. */
export function useAnimationPack() {
  const { t } = useTranslation()
  const [step, setStep] = useState<'loading' | 'failure'>()

  async function withAnimations(action: () => void) {
    const screen = getEntries().at(-1)?.key
    setStep('loading')
    await downloadTvAnimations()
    const areThere = await checkIfTvAnimationsExist()
    setStep(areThere ? undefined : 'failure')
    // Who has left meanwhile no longer wants it.
    if (areThere && getEntries().at(-1)?.key === screen) action()
  }

  const notice = (
    <>
      <LoaderSheet title={`${t('EXTERNAL_SCREEN_DOWNLOADING_FILES')}...`} show={step === 'loading'} />
      <ErrorSheet text={t('ERROR_GENERIC')} show={step === 'failure'} onClose={() => setStep(undefined)} />
    </>
  )
  return { withAnimations, notice }
}
