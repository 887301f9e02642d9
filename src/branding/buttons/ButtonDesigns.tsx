import { useTranslation } from '../../i18n/i18n.ts'
import { resetMenu } from '../../settings/page/editors.ts'
import { useEditors } from '../../settings/page/useEditors.tsx'
import type { PageProps } from '../../settings/registry.ts'
import { Picks } from '../../ui/editor/Picks.tsx'
import { useLayoutVariant } from '../../ui/layout.ts'
import { BrandingPage } from '../preview/BrandingPage.tsx'
import { ButtonTile } from './ButtonTile.tsx'
import { designFiles, resetDesigns } from './designs.ts'
import type { DesignTable } from './designTables.ts'

type Props = PageProps & { table: DesignTable }

/** Gives buttons of the guests' home designs of the event's own, and takes them away again. */
export function ButtonDesigns({ table, pageTitle, pageSubtitle }: Props) {
  const { t } = useTranslation()
  const { follow, sheets } = useEditors()
  const { groups, designs, settings } = table
  const files = designFiles(table)
  // Only a button that the edge cuts off tells of those beyond it.
  const many = useLayoutVariant() === 'portrait' && designs.length > 5

  const tiles = groups.map((buttons) =>
    buttons.map((button) => (
      <ButtonTile
        key={button}
        button={button}
        title={files.places[designs.findIndex((design) => design.button === button)]?.title ?? ''}
        settings={settings}
        onPress={() => follow({ file: files })}
      />
    )),
  )
  return (
    <BrandingPage
      title={pageTitle}
      subtitle={pageSubtitle}
      enableMore
      onMore={() => follow(resetMenu(t('SETTINGS_APP_BRANDING_MANAGE_COLORS'), () => resetDesigns(table)))}
      example={{ settings }}
      panel={
        <Picks title={t('SETTINGS_APP_BRANDING_BUTTON_DESIGNS_CHOOSE')} many={many}>
          {tiles.flatMap((group, index) => (index ? [<hr key={index} />, ...group] : group))}
        </Picks>
      }
    >
      {sheets}
    </BrandingPage>
  )
}
