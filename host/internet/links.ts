import { runProgram } from '../runProgram.ts'

/** Addresses that could run a program of their author's in the booth, or show its files. */
const refused = /^(javascript|data|blob|file|view-source|about|chrome):/i
const scheme = /^([a-z][a-z0-9+.-]*):/i

/** Hands addresses to whatever application the system has for them. */
export const createLinks = () => {
  const canOpen = async (address: string) => {
    const [, name] = scheme.exec(address) ?? []
    if (!name || refused.test(address)) return false
    return Boolean(await runProgram('xdg-mime', ['query', 'default', `x-scheme-handler/${name.toLowerCase()}`]))
  }
  return {
    canOpen,
    open: async (address: string) =>
      (await canOpen(address)) && (await runProgram('xdg-open', [address])) !== undefined,
  }
}
