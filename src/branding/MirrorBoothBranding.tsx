import { useEffect } from 'react'
import { bringMirrorThemes } from '../booth/mirror/packs.ts'
import { RowsPage } from '../settings/page/RowsPage.tsx'
import type { PageProps } from '../settings/registry.ts'
import { listKeys } from '../settings/rules/existingKeys.ts'
import { mirrorEdits } from './menuEdits.ts'

/** Only an event's settings tree has the look of the sharing screen. */
const withoutTree = listKeys('menu_mirrorbooth_branding').filter((key) => !key.includes('_sharing_'))

/** The mirror booth in the event's own look, with a voice. */
export function MirrorBoothBranding(props: PageProps) {
  useEffect(() => {
    // The small screens behind this page stay dark until they are there.
    bringMirrorThemes()
  }, [])
  return <RowsPage {...props} edits={mirrorEdits} withoutTree={withoutTree} />
}
