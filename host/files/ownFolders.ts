import { readFile, realpath } from 'node:fs/promises'
import { join } from 'node:path'

/** As systems call the user's folders, with their usual names. */
const usualNames = { PICTURES: 'Pictures', VIDEOS: 'Videos', MUSIC: 'Music', DOWNLOAD: 'Downloads', DESKTOP: 'Desktop' }

type OwnFolder = keyof typeof usualNames

const all = Object.keys(usualNames) as OwnFolder[]

/** Those of the user's own folders that are there. Their names may be in the user's language: then they stand in a file. */
export async function findOwnFolders(home: string, kinds: readonly OwnFolder[] = all) {
  const names = await readFile(join(home, '.config/user-dirs.dirs'), 'utf8').catch(() => '')
  const folders = kinds.map((kind) => {
    const [, name = `$HOME/${usualNames[kind]}`] = new RegExp(`^XDG_${kind}_DIR="(.+)"`, 'm').exec(names) ?? []
    return realpath(name.replace('$HOME', home)).catch(() => home)
  })
  // One that the user has given up is the home folder.
  const homes = [home, await realpath(home).catch(() => home)]
  return (await Promise.all(folders)).filter((folder) => !homes.includes(folder))
}
