// USB sticks and the like, which people plug in and pull out again.
import { ask, gone, host } from '../host.ts'

/** The names of those that are there now. */
export const listDrives = () => ask(() => host.drives.list(), [], true)

/** Copies a file of the booth. Once that is done, the drive may be pulled out. */
export const copyToDrive = (path: string, drive: string) => ask(() => host.drives.copy(path, drive), gone, true)
