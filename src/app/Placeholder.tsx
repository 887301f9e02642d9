import { goBack } from './navigation.ts'
import css from './Placeholder.module.css'
import type { RouteName } from './screens.ts'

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
