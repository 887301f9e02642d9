import { useFromPreferences } from '../../core/preferences.ts'
import { fieldsOf, readField } from '../../event/fields.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import type { PageProps } from '../../settings/registry.ts'
import { Pick } from '../../ui/editor/Pick.tsx'
import { Picks } from '../../ui/editor/Picks.tsx'
import { Icon } from '../../ui/Icon.tsx'
import { BrandingPage } from '../preview/BrandingPage.tsx'
import type { PositionTable } from './positionTables.ts'

type Props = PageProps & { table: PositionTable }

/** Moves the session buttons. */
export function ButtonPositioning({ table: { key, positions, settings }, pageTitle, pageSubtitle }: Props) {
  const { t } = useTranslation()
  const [field = ''] = fieldsOf(key)
  const chosen = useFromPreferences((preferences) => readField(preferences, field)) || 'row'
  return (
    <BrandingPage
      title={pageTitle}
      subtitle={pageSubtitle}
      example={{ settings }}
      panel={
        <Picks title={t('SETTINGS_APP_BRANDING_BUTTON_POSITIONING_TITLE')}>
          {positions.map(({ value, label, icon }) => (
            <Pick
              key={value}
              label={label.map((text) => t(text)).join(' ')}
              selected={value === chosen}
              onPress={() => dataUploader([{ key, val: value }])}
            >
              <Icon name={icon} size={28} />
            </Pick>
          ))}
        </Picks>
      }
    />
  )
}
