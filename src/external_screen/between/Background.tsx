export function Background({ attracts }: { attracts: boolean }) {
  return attracts ? null : null
}
