import { useState } from 'react'
import { Covered } from '../../ui/Covered.tsx'
import { RowsPage } from '../page/RowsPage.tsx'
import { Password } from '../passcode/Password.tsx'
import type { PageProps } from '../registry.ts'
import { generalEdits } from './generalEdits.ts'

/** The event as a whole: its name, language and country, and what keeps guests out of the menu. */
export function GeneralSettings(props: PageProps) {
  const [asksPasscode, setAsksPasscode] = useState(false)
  const hide = () => setAsksPasscode(false)
  return (
    <>
      <Covered when={asksPasscode}>
        <RowsPage {...props} edits={generalEdits(() => setAsksPasscode(true))} withoutTree={['language']} />
      </Covered>
      <Password show={asksPasscode} resetPassword onDone={hide} onClose={hide} />
    </>
  )
}
