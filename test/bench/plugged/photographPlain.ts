import { spawn } from 'node:child_process'
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

/** What gphoto2 takes alone for each of some photos, in milliseconds. */
export async function photographPlain(port: string, count: number) {
  const folder = await mkdtemp(join(tmpdir(), 'photos-'))
  const args = ['--port', port, '--filename', 'photo.jpg', '--force-overwrite', '--shell']
  const shell = spawn('gphoto2', args, { cwd: folder, env: { ...process.env, TERM: 'dumb' } })
  /** It asks for the next command when it is done. */
  const prompt = async () => {
    let said = ''
    for await (const text of shell.stdout.iterator({ destroyOnReturn: false })) {
      said += text
      if (said.endsWith('> ')) return
    }
  }
  await prompt()
  const times: number[] = []
  for (let photo = 0; photo < count; photo++) {
    const begun = performance.now()
    shell.stdin.write('capture-image-and-download\n')
    await prompt()
    times.push(performance.now() - begun)
  }
  shell.kill()
  await rm(folder, { recursive: true })
  return times
}
