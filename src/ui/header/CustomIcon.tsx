import { fileAddress } from '../../platform/files.ts'
import { LottiePlayer } from '../media/LottiePlayer.tsx'
import { Tile } from '../Tile.tsx'
import css from './CustomIcon.module.css'

type Props = { label: string; path: string; disabled?: boolean; onPress?: () => void }

/** A header's button with the operator's own picture, still or animated. It has no tile behind it. */
export const CustomIcon = ({ label, path, disabled, onPress }: Props) => (
  <Tile label={label} className={css.custom} disabled={disabled} onPress={onPress}>
    {path.toLowerCase().includes('.json') ? (
      <LottiePlayer source={path} loop autoPlay className={css.picture} />
    ) : (
      <img src={fileAddress(path)} alt="" className={css.picture} />
    )}
  </Tile>
)
