import { type ReactNode, useState } from 'react'
import { useFromPreferences } from '../../core/preferences.ts'
import type { UploadResult } from '../../event/uploads/fileSettings.ts'
import { SettingsBottomSheet, type UploadSlot } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { saveFiles } from './changeFiles.ts'
import type { FileSetting } from './fileSetting.ts'
import { RemovalQuestion } from './RemovalQuestion.tsx'
import { joins, startingFiles } from './storedFiles.ts'
import { useUpload } from './useUpload.tsx'

type Props = {
  setting: FileSetting
  /** The page keeps this drawn, and only hides it in `onClose`: what was chosen is still being stored then. */
  show: boolean
  onClose: (confirmed: boolean) => void
  /** Hears when storing begins and ends. */
  onBusy?: (busy: boolean) => void
  /** For pages that do more than `saveFiles`. To answer nothing at once means that there is nothing to store. */
  save?: (chosen: readonly UploadSlot[]) => Promise<UploadResult | undefined> | undefined
  /** Above the files, such as an example. */
  infoComponent?: ReactNode
  /** Below them. */
  extraField?: ReactNode
}

/** Lets the operator see, replace and remove the files of settings, and tells what became of it. */
export function FileEditor({ setting, onBusy, save = (chosen) => saveFiles(setting, chosen), ...sheet }: Props) {
  const files = useFromPreferences((preferences) => startingFiles(setting, preferences))
  const [asking, setAsking] = useState(false)
  const { notice, follow } = useUpload()
  const [single, places] = 'places' in setting ? [undefined, setting.places] : [setting]

  return (
    <>
      <SettingsBottomSheet
        uploader
        {...sheet}
        title={setting.title}
        subtitle={setting.subtitle}
        uploaderAdviceText={setting.advice}
        buttonText={setting.buttonText}
        uploaderType={setting.types}
        value={files}
        uploadAmount={places?.length ?? single?.amount}
        uploaderTitles={places?.map(({ title }) => title)}
        minUploadAmount={places && joins(setting) ? places.length : undefined}
        // With titles a file can be replaced and taken back until all is confirmed at once.
        showDeleteAlert={single && (() => setAsking(true))}
        onConfirm={async (chosen) => {
          const work = save(chosen)
          if (!work) return
          onBusy?.(true)
          await follow(work, setting.success)
          onBusy?.(false)
        }}
      />
      {single && <RemovalQuestion setting={single} show={asking} onClose={() => setAsking(false)} />}
      {notice}
    </>
  )
}
