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

/** The milliseconds that processors have worked for this test's browser, with all of its processes. */
export async function readBrowserTime() {
  const stats = (await readdir('/proc')).map((id) => readFile(`/proc/${id}/stat`, 'utf8').catch(() => ''))
  const programs = (await Promise.all(stats)).flatMap((stat) => {
    const [, id, name = '', rest = ''] = /^(\d+) \((.*)\) (.*)/s.exec(stat) ?? []
    const [, parent, ...numbers] = rest.split(' ').map(Number)
    return id ? [{ id: Number(id), name, parent, ticks: (numbers[9] ?? 0) + (numbers[10] ?? 0) }] : []
  })
  const startedBy = (id: number): typeof programs =>
    programs.filter(({ parent }) => parent === id).flatMap((program) => [program, ...startedBy(program.id)])
  const ticks = startedBy(process.pid).map(({ name, ticks }) => (name.includes('chrom') ? ticks : 0))
  // Linux counts them in hundredths of a second.
  return 10 * ticks.reduce((sum, some) => sum + some, 0)
}
