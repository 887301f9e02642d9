import { useEffect, useState } from 'react'
import { usePreference } from '../core/preferences.ts'
import { type TextKey, t } from '../i18n/i18n.ts'
import { FileEditor } from '../settings/files/FileEditor.tsx'
import type { Edits } from '../settings/page/editors.ts'
import { RowsPage } from '../settings/page/RowsPage.tsx'
import type { PageKey, PageProps } from '../settings/registry.ts'
import { push } from '../shell/navigation.ts'
import type { IconName } from '../ui/Icon.tsx'
import { describeUpload, type UploadKind } from './uploads.tsx'

/** A page behind this one. Without a section it stands under this page's title. */
type Link = { page: PageKey; title?: TextKey; section?: TextKey }

const links: Readonly<Record<string, Link>> = {
  pe_ai_default_scenes: { page: 'pe_ai_default_scenes', section: 'SETTINGS_PHOTO_EFFECTS' },
  pe_ai_create_scene: { page: 'pe_ai_create_scene', title: 'SETTINGS_AI_GENERATE_NEW' },
  pe_ai_manage_scenes: { page: 'pe_ai_manage_scenes', title: 'SETTINGS_AI_MANAGE_CUSTOM' },
  pe_ai_manage_filters: {
    page: 'pe_ai_manage_filters',
    title: 'SETTINGS_AI_MANAGE_FILTERS',
    section: 'SETTINGS_AI_PRO',
  },
}

type MenuEntry = { title: TextKey; icon?: IconName; upload?: UploadKind; link?: Omit<Link, 'title'> }

/** Where guests' styles come from. Entries without an icon are headings. */
const styleMenu: readonly MenuEntry[] = [
  { title: 'PHOTO_EFFECT_FILTER' },
  {
    title: 'SETTINGS_AI_SELECT_FILTERS',
    icon: 'effects',
    link: { page: 'SETTINGS_AI_SELECT_FILTERS', section: 'SETTINGS_AI_PRO' },
  },
  { title: 'SETTINGS_AI_GENERATE_FILTER', icon: 'flash', link: { page: 'SETTINGS_AI_GENERATE_FILTER' } },
  { title: 'SESSION_AI_STYLE_BACKGROUND' },
  { title: 'SETTINGS_AI_IMPORT_BACKGROUND_TITLE', icon: 'picture', upload: 'background' },
  {
    title: 'SETTINGS_AI_GENERATE_BACKGROUND',
    icon: 'flash',
    link: { page: 'SETTINGS_AI_GENERATE_BG', section: 'SETTINGS_AI_PRO' },
  },
  { title: 'SESSION_AI_STYLE_CLOTHES' },
  { title: 'SETTINGS_AI_IMPORT_CLOTHES', icon: 'clothes', upload: 'clothes' },
  { title: 'SETTINGS_AI_COMPOSITIONS' },
  {
    title: 'SETTINGS_AI_COMPOSITION_TITLE',
    icon: 'overlay',
    link: { page: 'SETTINGS_AI_COMPOSITION_TITLE', section: 'SETTINGS_AI_PRO' },
  },
]

/** Decides what guests can choose for an AI photo: scenes, or styles and what goes with them. */
export function PhotoAISettings(props: PageProps) {
  const isBasic = usePreference('peAiBasicEnabled') ?? true
  const [kind, setKind] = useState<UploadKind>('scene')
  const [isUploading, setUploading] = useState(false)
  // Another booth may change the mode while the sheet is open.
  useEffect(() => setUploading(false), [isBasic])
  const upload = describeUpload(kind)

  const open = ({ page, title, section }: Link) =>
    push('SettingsPage', {
      activePage: page,
      pageTitle: title && t(title),
      pageSection: section ? t(section) : props.pageTitle,
      enableBack: true,
    })
  const openUpload = (kind: UploadKind) => {
    setKind(kind)
    setUploading(true)
  }

  const edits: Edits = {
    ...Object.fromEntries(Object.entries(links).map(([key, link]) => [key, () => () => open(link)])),
    pe_ai_upload_scene: () => () => openUpload('scene'),
    pe_ai_customize_filters: () => ({
      sheet: {
        iconList: true,
        title: t('SETTINGS_AI_CUSTOMIZE_FILTERS'),
        options: styleMenu.map(({ title, icon }) => ({ title: t(title), icon })),
      },
      save: (chosen: string) => () => {
        const { title, upload, link } = styleMenu.find(({ title, icon }) => icon && t(title) === chosen) ?? {}
        if (upload) openUpload(upload)
        if (link) open({ ...link, title })
      },
    }),
  }

  return (
    // Its rows are what the backend knows of an event's AI.
    <RowsPage {...props} withoutTree={[]} edits={edits}>
      <FileEditor
        setting={upload.setting}
        save={upload.save}
        infoComponent={upload.example}
        show={isUploading}
        onClose={() => setUploading(false)}
      />
    </RowsPage>
  )
}
