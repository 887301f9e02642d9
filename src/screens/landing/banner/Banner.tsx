/*
 * Lays an advertisement over the page while `getBanner` has one to offer. The close button, the
 * veil and the back key all end in `hideBanner`, which stores the time that `getBanner` checks on
 * a later visit. The children stay mounted throughout and are only covered.
 */
import { type CSSProperties, type ReactNode, useState } from 'react'
import { date } from '../../../core/clock.ts'
import { useAnswer } from '../../../core/hooks/useAnswer.ts'
import { MMKV_PROMOTIONAL_BANNER } from '../../../core/storageKeys.ts'
import { writeJson } from '../../../core/store.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { canOpen, open } from '../../../platform/internet/links.ts'
import { useBackKey } from '../../../shell/navigation.ts'
import { Covered } from '../../../ui/Covered.tsx'
import { Icon } from '../../../ui/Icon.tsx'
import css from './Banner.module.css'
import { getBanner } from './getBanner.ts'

/** What the maker advertises lies over its children until somebody closes it, and then stays away for three days. */
export function Banner({ children }: { children: ReactNode }) {
  const { t } = useTranslation()
  const banner = useAnswer(getBanner)
  const [closed, setClosed] = useState(false)
  // Undefined while the answer is awaited, when there is no banner, and after closing; the
  // children are uncovered in all three cases.
  const shown = closed ? undefined : banner

  function hideBanner() {
    writeJson(MMKV_PROMOTIONAL_BANNER, date())
    setClosed(true)
  }

  async function openActionUrl(link: string) {
    // A link that can't be opened does nothing, and the banner stays either way.
    if (await canOpen(link)) open(link)
  }

  useBackKey(() => {
    if (shown) hideBanner()
    // `shown` still has this render's value after `hideBanner`, so the press that closes the
    // banner also answers true.
    return !!shown
  })

  return (
    <>
      <Covered when={!!shown}>{children}</Covered>
      {shown && (
        <div className={css.banner} style={{ '--shape': shown.shape } as CSSProperties}>
          {/* biome-ignore lint/a11y: The close button and the back key do the same. */}
          <div className={css.veil} onClick={hideBanner} />
          <button
            type="button"
            className={css.picture}
            aria-label={t('OPEN_URL')}
            onClick={() => openActionUrl(shown.link)}
          >
            <img src={shown.source} alt="" />
          </button>
          <button type="button" className={css.close} aria-label={t('LABEL_CLOSE')} onClick={hideBanner}>
            <Icon name="close" size={28} />
          </button>
        </div>
      )}
    </>
  )
}
