/*
 * Draws the top of a sheet from its props and keeps no state. While `loader` is set the subtitle
 * is dropped and the title stays. The close button depends on `disableClose` alone, so a notice
 * with a spinner still has one unless the owner takes it away.
 */
import { useTranslation } from '../../i18n/i18n.ts'
import { Icon } from '../Icon.tsx'
import { Loader } from '../Loader.tsx'
import css from './SheetHeader.module.css'
import type { SheetProps } from './types.ts'

type Props = Pick<SheetProps, 'title' | 'subtitle' | 'loaderTextLeft' | 'disableClose'> & {
  loader: boolean
  onClose: () => void
}

/** Title and close button; of a progress notice also the spinner, and then it is all there is. */
export function SheetHeader({ title, subtitle, loader, loaderTextLeft, disableClose, onClose }: Props) {
  const { t } = useTranslation()
  return (
    <header className={loader ? css.loader : css.header}>
      {loader && <Loader big />}
      <div className={loaderTextLeft ? css.left : ''}>
        <h2>{title}</h2>
        {!loader && subtitle && <p>{subtitle}</p>}
      </div>
      {!disableClose && (
        <button type="button" className={css.close} aria-label={t('LABEL_CLOSE')} onClick={onClose}>
          <Icon name="close" size={26} />
        </button>
      )}
    </header>
  )
}
