import css from './OwnPicture.module.css'
import { Picture } from './Picture.tsx'
import tile from './tile.module.css'

type Props = {
  address: string
  /** What it is for. */
  kind: string
  /** How many pictures it stands for. */
  count?: string
  /** Where guests go into it. */
  mask?: string
}

/** What an operator has added to the event's AI, among others to remove. */
export const OwnPicture = ({ address, kind, count, mask }: Props) => (
  <span className={`${tile.picture} ${tile.square} ${css.picture}`}>
    <Picture address={address} longest={400} />
    {count && <small className={css.count}>{count}</small>}
    {mask && (
      <span className={css.mask}>
        <Picture address={mask} longest={100} />
      </span>
    )}
    <small>{kind}</small>
  </span>
)
