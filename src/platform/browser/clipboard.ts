/** Puts a text where it can be pasted from. Answers whether it is there. */
export async function copyText(text: string) {
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch {
    return false
  }
}
