import type { Preferences } from '../../core/preferences.ts'
import type { EarlySharingOption } from '../../core/records.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { FlatListItem } from '../../ui/lists/FlatListItem.tsx'
import { ShareItem } from '../buttons/ShareItem.tsx'
import { chooseShareButtons, type ShareButton } from '../buttons/shareButtons.ts'
import css from './Kinds.module.css'

export type Kind = EarlySharingOption['type']

/** The ways to send a result to somebody. */
export const chooseKinds = (preferences: Readonly<Preferences>) =>
  chooseShareButtons({ fromProcessPage: true, isQueued: false, preferences }).filter(isKind)

const isKind = (button: ShareButton): button is ShareButton & { key: Kind } =>
  ['sms', 'whatsapp', 'email'].includes(button.key)

type Props = { kinds: ReturnType<typeof chooseKinds>; chosen: Kind; onChoose: (kind: Kind) => void }

export function Kinds({ kinds, chosen, onChoose }: Props) {
  const { t } = useTranslation()
  return (
    <section className={css.kinds}>
      <h2 data-text>{t('EARLY_SHARING_SHARE')}</h2>
      <div className={css.row}>
        {kinds.map((button) => (
          <FlatListItem key={button.key}>
            <ShareItem button={button} selected={button.key === chosen} onPress={() => onChoose(button.key)} />
          </FlatListItem>
        ))}
      </div>
    </section>
  )
}
