import css from './TakenOver.module.css'

/** All that is left of a page after another one has become the booth: camera, timers and screens are gone. */
export function TakenOver() {
  return (
    <main className={css.page}>
      <h1>The booth is open in another window</h1>
      <button type="button" onClick={() => location.reload()}>
        Use it here
      </button>
    </main>
  )
}
