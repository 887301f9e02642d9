/** Runs in the page. What it answers tells the longest time between two moments at which the page could have drawn. */
export function watchPage() {
  const { port1, port2 } = new MessageChannel()
  let longest = 0
  let last = performance.now()
  port1.onmessage = () => {
    longest = Math.max(longest, performance.now() - last)
    last = performance.now()
    port2.postMessage(0)
  }
  port2.postMessage(0)
  return () => {
    port1.close()
    return Math.max(longest, performance.now() - last)
  }
}
