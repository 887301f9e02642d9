import { readPreferences, useFromPreferences } from '../../../core/preferences.ts'
import { dataUploader } from '../../../event/sync/dataUploader.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { navigate } from '../../../shell/navigation.ts'
import { useTapGuard } from '../../../ui/touch/useTapGuard.ts'
import { openMenu } from '../openMenu.ts'
import { type HeaderActions, HeaderBar } from './HeaderBar.tsx'
import { headerElements } from './headerRules.ts'
import css from './MainHeader.module.css'

type Props = { online: boolean; showPassword: () => void }

/** The operator's way to menu and gallery. `showPassword` opens the menu after the passcode. */
export function MainHeader({ online, showPassword }: Props) {
  const { t } = useTranslation()
  const { invisibleButtons } = useFromPreferences(headerElements)

  const guard = useTapGuard(1000)
  const toggle = (key: string, value: boolean) => dataUploader([{ key, val: !value }])
  const actions: HeaderActions = {
    openMenu: () => guard(() => openMenu(showPassword)),
    openGallery: () => guard(() => navigate('Gallery')),
    toggleLiveView: () => guard(() => toggle('liveview_bg', readPreferences().liveviewBg)),
    toggleRightSideMenu: () => guard(() => toggle('collapse_menu', readPreferences().collapseMenu)),
  }

  return (
    <>
      <HeaderBar online={online} actions={actions} />
      {invisibleButtons && (
        <div className={css.corners}>
          <button type="button" aria-label={t('MENU_SETTINGS')} onClick={actions.openMenu} />
          <button type="button" aria-label={t('MENU_GALLERY')} onClick={actions.openGallery} />
        </div>
      )}
    </>
  )
}
