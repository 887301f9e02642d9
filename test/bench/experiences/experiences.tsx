// The home of an event to which guests come back, with the ordinary buttons or the tiles of twenty experiences.
import { createRoot } from 'react-dom/client'
import { collectScreens } from '../../../src/app/collectScreens.ts'
import { StackView } from '../../../src/app/StackView.tsx'
import { folderOfExperience } from '../../../src/booth/experience/paths.ts'
import { defaultPreferences, setPreferences, updatePreferences } from '../../../src/core/preferences.ts'
import { openStore } from '../../../src/core/store.ts'
import { assetPath, copy } from '../../../src/platform/files.ts'
import { connect } from '../../../src/platform/host.ts'
import { reset } from '../../../src/shell/navigation.ts'
import { emptyScreens } from '../../../src/test/emptyScreens.ts'
import { addExperience } from '../../../src/test/experiences.ts'
import { followWindow } from '../../../src/ui/layout.ts'
import '../../../src/ui/look/base.css'

declare global {
  /** Milliseconds from the end of the thanks until the home stands with all its pictures. */
  function comeBack(experiences: boolean): Promise<number>
}

connect()
await openStore()
followWindow()
setPreferences({
  ...defaultPreferences,
  eventID: 1,
  experienceBoothEnabled: true,
  experienceBoothExperiencesOnly: true,
})
const example = assetPath('packs/assets_us/experiencebooth/experiences/A Christmas Carol')
for (let number = 1; number <= 20; number++) {
  const title = `Experience ${number}`
  await addExperience(title)
  for (const picture of ['preview.png', 'game_title.png'])
    await copy(`${example}/${picture}`, `${folderOfExperience(title)}/${picture}`)
}

createRoot(document.body).render(<StackView screens={{ ...collectScreens(), ...emptyScreens('Thanks') }} />)

const nextFrame = () => new Promise<number>(requestAnimationFrame)

globalThis.comeBack = async (experiences) => {
  updatePreferences({ experienceBoothEnabled: experiences })
  reset('Thanks', { sessionType: 'photo' })
  while (document.querySelector('[data-route=Main]')) await nextFrame()
  const begun = await nextFrame()
  reset('Main')
  const [places, count] = experiences
    ? ['[data-route=Main] img[src*=preview]', 20]
    : ['[data-route=Main] nav button', 1]
  while (document.querySelectorAll(places).length < count) await nextFrame()
  await Promise.all(
    [...document.querySelectorAll<HTMLImageElement>('[data-route=Main] img')].map((img) => img.decode()),
  )
  return (await nextFrame()) - begun
}
