import { goBack } from '../shell/navigation.ts'
import type { RouteName } from '../shell/screens.ts'
import css from './Placeholder.module.css'

/** Stands in for a screen that is not built yet. */
export function Placeholder({ name }: { name: RouteName }) {
  return (
    <main className={css.page}>
      <h1>{name}</h1>
      <button type="button" onClick={goBack}>
        Back
      </button>
    </main>
  )
}
