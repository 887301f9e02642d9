/** Lets so many actions run side by side. The others wait for their turn. */
export function createTurns(free: number) {
  const waiting: (() => void)[] = []
  return async <Result>(action: () => Promise<Result>) => {
    if (free > 0) free--
    else await new Promise<void>((resolve) => waiting.push(resolve))
    try {
      return await action()
    } finally {
      const next = waiting.shift()
      if (next) next()
      else free++
    }
  }
}
