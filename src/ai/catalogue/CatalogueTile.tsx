import { Icon } from '../../ui/Icon.tsx'
import tile from '../tile.module.css'
import css from './CatalogueTile.module.css'

type Props = { picture: string; name?: string }

/** What the AI service has to offer, with its name. */
export const CatalogueTile = ({ picture, name }: Props) => (
  <>
    <span className={tile.picture}>
      <Icon name="picture" size={32} />
      {/* The service has made it for a tile: a small copy would only take time. */}
      <img ref={endWithTile} src={picture} alt="" decoding="async" />
    </span>
    {name && <span className={css.name}>{name}</span>}
  </>
)

/** A service that is silent would hold up the next pictures, too: the browser asks it for a few at a time. */
const endWithTile = (image: HTMLImageElement) => () => image.removeAttribute('src')
