/** The first words of what a background shows, as many as fit below a tile. Empty when the prompt has none. */
export function nameBackground(prompt: string) {
  const [words = ''] = prompt.match(/[\p{L}\p{M}\p{N}][\p{L}\p{M}\p{N} '’-]*/u) ?? []
  // Some scripts have no blanks to end at.
  const [name = ''] = words.match(/^(.{1,40}(?!\S)|.{40})/u) ?? []
  return name.trim()
}
