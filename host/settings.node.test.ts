import { readFileSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { findWrongAddresses, forPage, readSettings, secretNames, settingNames } from './settings.ts'

const CLOUD = 'http://127.0.0.1:1'

test('the example explains every setting, and no other', () => {
  const explained = [...readFileSync('settings.example.env', 'utf8').matchAll(/^#([A-Z_0-9]+)=/gm)].map(
    ([, name]) => name,
  )
  expect(explained.toSorted()).toEqual(settingNames.toSorted())
})

test('the environment wins over the file, and the file over the local services', () => {
  const SETTINGS = join(tmpdir(), `settings-${process.pid}.env`)
  writeFileSync(SETTINGS, 'API_AI=https://ai.example\nAPI_TWILIO="https://sms.example/a#b"\nPROBE_URL=\n')
  expect(readSettings({ CLOUD, SETTINGS, API_AI: 'https://other.example' })).toMatchObject({
    API_AI: 'https://other.example',
    API_TWILIO: 'https://sms.example/a#b',
    PROBE_URL: `${CLOUD}/probe`,
  })
})

test('the page learns no secret', () => {
  const secrets = Object.fromEntries(secretNames.map((name) => [name, `secret-${name}`]))
  expect(JSON.stringify(forPage(readSettings({ CLOUD, ...secrets })))).not.toContain('secret-')
})

test('a value that should be an address and is none is named', () => {
  const addresses = { API_AI: 'ai.example', API_TWILIO: 'localhost:1', STORAGE_US: 'https://{bucket}.example' }
  expect(findWrongAddresses(readSettings({ CLOUD, ...addresses }))).toEqual(['API_AI', 'API_TWILIO'])
})
