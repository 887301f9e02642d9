import { mkdirSync, mkdtempSync, writeFileSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test, vi } from 'vitest'
import { handleNotification } from './notifications.ts'

test('a link opens in the application that the system has for it, and no script or file does', async () => {
  const home = mkdtempSync(join(tmpdir(), 'applications-'))
  const opened = join(home, 'opened')
  mkdirSync(join(home, 'applications'))
  writeFileSync(join(home, 'open.sh'), `#!/bin/sh\necho "$1" >> ${opened}\n`, { mode: 0o755 })
  const types = ['booth', 'javascript', 'file', 'data'].map((scheme) => `x-scheme-handler/${scheme}`)
  const application = ['[Desktop Entry]', 'Type=Application', 'Name=Booth', `Exec=${home}/open.sh %u`]
  writeFileSync(join(home, 'applications/booth.desktop'), `${application.join('\n')}\nMimeType=${types.join(';')}\n`)
  const defaults = types.map((type) => `${type}=booth.desktop\n`)
  writeFileSync(join(home, 'applications/mimeapps.list'), `[Default Applications]\n${defaults.join('')}`)
  vi.stubEnv('XDG_DATA_HOME', home)
  vi.stubEnv('XDG_CONFIG_HOME', join(home, 'applications'))
  // Without a display the system only looks for browsers in a terminal.
  vi.stubEnv('DISPLAY', ':0')

  await handleNotification()
  await handleNotification({ title: 'News' })
  const refused = ['', 'javascript:alert(1)', 'file:///etc/hostname', 'data:text/html,hi', 'other://event']
  for (const link of [...refused, 'booth://event']) await handleNotification({ data: { link } })
  await expect.poll(() => readFile(opened, 'utf8')).toBe('booth://event\n')
})
