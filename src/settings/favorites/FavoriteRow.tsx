/*
 * Draws a favourite as a page row whose icon comes from its key, and a second kind with a star at
 * the row's end. The starred row sets `pressed` together with the star's filled look, so both tell
 * the same state.
 */
import type { ComponentProps } from 'react'
import type { FavoriteMenuItem } from '../../core/records.ts'
import { Icon } from '../../ui/Icon.tsx'
import { MenuIcon } from '../../ui/rows/MenuIcon.tsx'
import { PageRow } from '../../ui/rows/PageRow.tsx'
import css from './FavoriteRow.module.css'

type Props = { favorite: FavoriteMenuItem } & Pick<ComponentProps<typeof PageRow>, 'end' | 'pressed' | 'onPress'>

export const FavoriteRow = ({ favorite: { key, title, section }, ...row }: Props) => (
  <PageRow icon={<MenuIcon page={key} />} title={title} section={section} {...row} />
)

/** Takes the star away, or gives it back. */
export const StarredRow = ({ starred, ...row }: Props & { starred: boolean }) => (
  <FavoriteRow
    {...row}
    pressed={starred}
    end={<Icon name="favorite" size={24} filled={starred} className={`${css.star} ${starred ? css.active : ''}`} />}
  />
)
