import { externalCache, put } from '../platform/files.ts'
import { getEntries, onNavigation } from '../shell/navigation.ts'
import type { Routes } from '../shell/screens.ts'

let chosen: readonly File[] = []
let answered = 0

/** From now on the operator chooses these files at once, also where the test draws no screen for it. */
export const chooseFile = (...files: File[]) => {
  chosen = files
}

async function keep(file: File) {
  const uri = `${externalCache}/picked/${crypto.randomUUID()}-${file.name}`
  await put(uri, file)
  return { uri, name: file.name, type: file.type, size: file.size }
}

onNavigation(async () => {
  const screen = getEntries().at(-1)
  if (screen?.name !== 'FilePicker' || screen.key <= answered) return
  answered = screen.key
  const { onPick } = screen.params as Routes['FilePicker']
  onPick(await Promise.all(chosen.map(keep)))
})
