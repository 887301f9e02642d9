import css from './SettingsSectionHeader.module.css'

export const SettingsSectionHeader = ({ title }: { title: string }) => <h2 className={css.header}>{title}</h2>
