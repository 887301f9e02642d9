import { beforeEach, expect, test } from 'vitest'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import { cloud } from '../../test/cloud.ts'
import { signInToDropbox } from '../../test/dropbox.ts'
import { connectDropbox } from './connectDropbox.ts'

beforeEach(async () => {
  await cloud.mend('dropbox')
  setPreferences({ ...defaultPreferences, eventID: 1, connectDropbox: true })
})

const none = { dropboxToken: null, dropboxRefreshToken: null }

test('a code connects the booth', async () => {
  await connectDropbox(await signInToDropbox('anna@example.com'))
  const token = expect.stringMatching(/^\S{20,}$/)
  expect(readPreferences()).toMatchObject({ connectDropbox: true, dropboxToken: token, dropboxRefreshToken: token })
})

test.each([
  { what: 'a wrong code', code: 'wrong', only: 'nothing' },
  { what: 'no tokens', only: '/oauth2/token' },
  { what: 'an account that does not answer', only: '/2/check' },
])('after $what Dropbox is off again', async ({ code, only }) => {
  const given = code ?? (await signInToDropbox('anna@example.com'))
  await cloud.fail('dropbox', { status: 500, only })
  await connectDropbox(given)
  expect(readPreferences()).toMatchObject({ connectDropbox: false, ...none })
})

test('who has switched Dropbox off meanwhile is not connected', async () => {
  const code = await signInToDropbox('anna@example.com')
  const connected = connectDropbox(code)
  updatePreferences({ connectDropbox: false })
  await connected
  expect(readPreferences()).toMatchObject({ connectDropbox: false, ...none })
})
