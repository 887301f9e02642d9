import { Icon } from '../Icon.tsx'
import css from './GroupTitle.module.css'

type Props = { title: string; closed: boolean; onPress: () => void }

/** Opens and closes the group below it. */
export const GroupTitle = ({ title, closed, onPress }: Props) => (
  <button type="button" className={css.title} aria-expanded={!closed} onClick={onPress}>
    <span data-text>{title}</span>
    <span data-text>
      <Icon name={closed ? 'arrow_up' : 'arrow_down'} />
    </span>
  </button>
)
