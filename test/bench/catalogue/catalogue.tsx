// A catalogue of the AI service and nothing else, which measures how soon its pictures are there.
import { createRoot } from 'react-dom/client'
import { Catalogue } from '../../../src/ai/catalogue/Catalogue.tsx'
import { CatalogueTile } from '../../../src/ai/catalogue/CatalogueTile.tsx'
import { defaultPreferences, updatePreferences } from '../../../src/core/preferences.ts'
import { openStore } from '../../../src/core/store.ts'
import { connect } from '../../../src/platform/host.ts'
import { followWindow } from '../../../src/ui/layout.ts'
import '../../../src/ui/look/base.css'

declare global {
  /** Milliseconds until the tiles in view have their pictures, and until a plain page has the same ones. */
  function measureCatalogue(pictures: string[]): Promise<{ catalogue: number; plain: number }>
}

connect()
await openStore()
updatePreferences(defaultPreferences)
followWindow()

const SHELF = 25

globalThis.measureCatalogue = async (pictures) => {
  const styles = pictures.map((picture, key) => ({ key, picture }))
  const shelves = Array.from({ length: pictures.length / SHELF }, (_, index) => ({
    key: `${index}`,
    title: `Category ${index + 1}`,
    items: styles.slice(index * SHELF, (index + 1) * SHELF),
  }))
  const none = () => {}
  const root = createRoot(document.querySelector('#root') as Element)
  const tiles = () => [...document.querySelectorAll('#root section [aria-pressed] > :first-child')]
  const catalogue = await time(async () => {
    root.render(
      <Catalogue
        shelves={shelves}
        chosen={[]}
        onChoose={none}
        onOpen={none}
        isSelected={() => false}
        onToggle={none}
        allSelected={false}
        onToggleAll={none}
        drawItem={({ key, picture }) => <CatalogueTile picture={picture} name={`Style ${key}`} />}
        onClose={none}
        manager="Manage"
        onManage={none}
        saveText="Save"
        onSave={none}
        count={0}
      />,
    )
    const inView = () => tiles().filter(isInView)
    while (!inView().length || inView().some((tile) => !tile.querySelector('img')?.naturalWidth)) await nextFrame()
  })
  const shown = tiles().filter(isInView).length
  root.unmount()

  const plain = await time(() =>
    Promise.all(
      pictures.slice(0, shown).map((picture) => {
        const image = new Image()
        // No copy that the browser still has.
        image.src = `${picture}&plain`
        document.body.append(image)
        return image.decode()
      }),
    ),
  )
  for (const image of [...document.images]) image.remove()
  return { catalogue, plain }
}

function isInView(tile: Element) {
  const { left, top } = tile.getBoundingClientRect()
  return left < innerWidth && top < innerHeight
}

async function time(draw: () => Promise<unknown>) {
  const begun = performance.now()
  await draw()
  await nextFrame()
  return performance.now() - begun
}

const nextFrame = () => new Promise(requestAnimationFrame)
