import { Icon } from '../../Icon.tsx'
import type { IconListOption } from '../types.ts'
import css from './BottomSheetIconListSelector.module.css'

type Props = { options: readonly IconListOption[]; onChange?: (title: string, index: number) => void }

/** A menu that acts on the first tap. Entries without an icon are headings. */
export function BottomSheetIconListSelector({ options, onChange }: Props) {
  return (
    <ul className={css.list}>
      {options.map(({ title, icon, subTitle }, index) => (
        // Not by their place alone: when one menu leads to the next, a second tap must not count there.
        <li key={`${index} ${title}`}>
          {icon ? (
            <button type="button" className={css.entry} onClick={() => onChange?.(title, index)}>
              {typeof icon === 'string' ? <Icon name={icon} /> : icon}
              <span>
                {title}
                {subTitle && <small>{subTitle}</small>}
              </span>
            </button>
          ) : (
            <h3>{title}</h3>
          )}
        </li>
      ))}
    </ul>
  )
}
