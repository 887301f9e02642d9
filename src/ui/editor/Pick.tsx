import type { ReactNode } from 'react'
import { isJSON } from '../../core/media/fileTypes.ts'
import { fileAddress } from '../../platform/files.ts'
import { LottiePlayer } from '../media/LottiePlayer.tsx'
import css from './Pick.module.css'

type Props = {
  label: string
  selected?: boolean
  onPress: () => void
  /** A picture or an icon. */
  children: ReactNode
}

/** A square choice in the panel of an editor. */
export const Pick = ({ label, selected, onPress, children }: Props) => (
  <button type="button" className={css.pick} aria-pressed={selected} onClick={onPress}>
    <span className={css.box}>{children}</span>
    {label}
  </button>
)

/** A file in a choice. Animations stand still: ten that play would hold up the page. */
export const PickPicture = ({ file }: { file: string }) =>
  isJSON(file) ? <LottiePlayer source={file} resizeMode="cover" /> : <img src={fileAddress(file)} alt="" />
