// Shows the widgets in their states, for those who build screens with them: `npm run dev`, then /src/ui/gallery/. Each
// file whose name ends in ".gallery.tsx", beside its widgets, adds a page. The product's build doesn't hold any of this.
import { type ComponentType, StrictMode } from 'react'
import { createRoot } from 'react-dom/client'
import '../look/base.css'
import { openStore } from '../../core/store.ts'
import { connect } from '../../platform/host.ts'
import { followWindow } from '../layout.ts'
import { applyTheme } from '../look/theme.ts'
import { followMouse } from '../touch/mouse.ts'
import css from './main.module.css'

const files = import.meta.glob<ComponentType>('../../**/*.gallery.tsx', { eager: true, import: 'default' })
const pages = new Map(
  Object.entries(files).map(([path, page]) => [path.replace(/.*\//, '').replace('.gallery.tsx', ''), page]),
)

const wanted = new URLSearchParams(location.search)
const Page = pages.get(wanted.get('page') ?? '') ?? Contents

function Contents() {
  return (
    <ul className={css.contents}>
      {[...pages.keys()].map((name) => (
        <li key={name}>
          <a href={`?page=${name}`}>{name}</a> <a href={`?page=${name}&theme=dark`}>dark</a>
        </li>
      ))}
    </ul>
  )
}

connect()
await openStore()
applyTheme(wanted.get('theme') ?? 'light')
followWindow()
followMouse()
createRoot(document.body).render(
  <StrictMode>
    <Page />
  </StrictMode>,
)
