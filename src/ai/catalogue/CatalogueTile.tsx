import tile from '../tile.module.css'
import css from './CatalogueTile.module.css'

type Props = { picture: string; name?: string }

/** What the AI service has to offer, with its name. */
export const CatalogueTile = ({ picture, name }: Props) => (
  <>
    <span className={tile.picture}>
      {/* The service has made it for a tile: a small copy would only take time. */}
      <img src={picture} alt="" decoding="async" />
    </span>
    {name && <span className={css.name}>{name}</span>}
  </>
)
