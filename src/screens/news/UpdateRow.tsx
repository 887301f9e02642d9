import { Icon } from '../../ui/Icon.tsx'
import { writeTime } from './dates.ts'
import type { NewsItem } from './getUpdates.ts'
import css from './news.module.css'
import { parseHTML } from './parseHTML.ts'

type Props = {
  item: NewsItem
  isRead: boolean
  isLast: boolean
  /** Without a value nothing can be selected. */
  selected?: boolean
  onPress: () => void
}

export const UpdateRow = ({ item, isRead, isLast, selected, onPress }: Props) => (
  <button
    type="button"
    className={`${css.row} ${isRead ? '' : css.unread} ${isLast ? css.last : ''}`}
    aria-pressed={selected}
    onClick={onPress}
  >
    <span className={css.mark}>{selected === undefined ? !isRead && <em /> : <Icon name="success" />}</span>
    <span className={css.texts}>
      <b>{item.title}</b>
      <span className={css.preview}>{parseHTML(item.message)}</span>
      <small>{writeTime(item.creation_date)}</small>
    </span>
    <Icon name="arrow" size={20} className={css.arrow} />
  </button>
)
