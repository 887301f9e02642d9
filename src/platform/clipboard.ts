/** Answers whether other applications can paste the text now. */
export const copyText = (text: string) =>
  navigator.clipboard.writeText(text).then(
    () => true,
    () => false,
  )
