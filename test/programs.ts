import { readdir, readFile } from 'node:fs/promises'

/** Everything that works with a folder. */
export async function findPrograms(folder: string) {
  const read = (id: string, file: string) => readFile(`/proc/${id}/${file}`, 'utf8').catch(() => '')
  const found = (await readdir('/proc')).map(async (id) => {
    const [command, environment] = await Promise.all([read(id, 'cmdline'), read(id, 'environ')])
    return (command + environment).includes(folder) ? [{ id: Number(id), command }] : []
  })
  return (await Promise.all(found)).flat()
}
