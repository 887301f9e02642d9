/*
 * Draws one setting as a button with its title, description and value; the arrow shows only while
 * it can be pressed.
 */
import { Icon } from '../../../ui/Icon.tsx'
import { SettingsTitleRow } from '../../../ui/rows/SettingsTitleRow.tsx'
import { useTapGuard } from '../../../ui/touch/useTapGuard.ts'
import css from './PropertySelector.module.css'

/**
 * The camera page spreads a whole `Property` into these, so its options and `save` arrive too and
 * are ignored.
 */
type Props = {
  title: string
  description?: string
  value?: string | number
  onPress: () => void
  disableOnPress?: boolean
}

/** A property of the camera, over its live picture. */
export function PropertySelector({ title, description, value, onPress, disableOnPress }: Props) {
  const guard = useTapGuard(1000)
  return (
    <button type="button" className={css.row} disabled={disableOnPress} onClick={() => guard(onPress)}>
      <SettingsTitleRow title={title} description={description} />
      <span className={css.value}>{value}</span>
      {!disableOnPress && <Icon name="arrow" size={20} />}
    </button>
  )
}
