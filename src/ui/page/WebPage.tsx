import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { request } from '../../platform/internet/http.ts'
import { goBack } from '../../shell/navigation.ts'
import { SettingsHeader } from '../header/SettingsHeader.tsx'
import { Loader } from '../Loader.tsx'
import { useTapGuard } from '../touch/useTapGuard.ts'
import { EmptyPage } from './EmptyPage.tsx'
import { ForeignPage } from './ForeignPage.tsx'
import css from './WebPage.module.css'

type Props = {
  title?: string
  /** Undefined as long as it is looked for, and empty when there is none. */
  address?: string
  /** What operators read when there is none. */
  missing?: string
  smallerSize?: boolean
}

/** Somebody else's web page, below a header that closes it. */
export function WebPage({ title, address, missing, smallerSize }: Props) {
  const { t } = useTranslation()
  const guard = useTapGuard(1000)
  const answers = useAnswer(doesAnswer, address)
  const problem = address === '' ? missing : answers === false && t('ALERT_NO_INTERNET_ALT')
  return (
    <main className={css.page}>
      <SettingsHeader title={title} smallerSize={smallerSize} enableClose onClose={() => guard(goBack)} />
      {problem ? (
        <EmptyPage icon="web">{problem}</EmptyPage>
      ) : address && answers ? (
        <ForeignPage address={address} title={title} allow="forms" />
      ) : (
        <Loader />
      )}
    </main>
  )
}

/** A frame tells nobody that its page never came. */
const doesAnswer = async (address?: string) => (address ? (await request(address, { deadline: 15_000 })).ok : undefined)
