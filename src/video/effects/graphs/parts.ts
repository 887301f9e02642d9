// What the graphs of the effects have in common. A graph is a list of chains: the first one names the film [f0], and the
// last one has no name, since it is what comes out.

/** What an effect needs to know of the film and of its own place in it. */
export type Scene = {
  /** Seconds of the film. */
  start: number
  end: number
  width: number
  height: number
}

/**
 * Cuts the film before and after the effect, changes only what lies between, and joins the three again. The chains read
 * `[v2split…]` and end in `[result]`, where `…` is the suffix.
 */
export function changeBetween(
  { start, end }: Pick<Scene, 'start' | 'end'>,
  suffix: string,
  chains: readonly string[],
  result: string,
  join = '',
) {
  const cut = (part: number, range: string) =>
    `[split${part}] trim=${range},setpts=PTS-STARTPTS, setsar=1:1 [v${part}split${suffix}]`
  return [
    '[f0]',
    '[f0] split=3 [split1][split2][split3]',
    cut(1, `0:${start}`),
    cut(2, `${start}:${end}`),
    cut(3, `${end}`),
    ...chains,
    `[v1split${suffix}][${result}][v3split${suffix}]concat=n=3${join}`,
  ].join(';')
}
