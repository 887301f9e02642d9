import { Picture } from '../Picture.tsx'
import css from './CatalogueTile.module.css'

type Props = { picture: string; name?: string }

/** What the AI service has to offer, with its name. */
export const CatalogueTile = ({ picture, name }: Props) => (
  <>
    <span className={css.picture}>
      <Picture address={picture} longest={300} />
    </span>
    {name && <span className={css.name}>{name}</span>}
  </>
)
