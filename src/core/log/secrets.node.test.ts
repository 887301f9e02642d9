import { expect, test } from 'vitest'
import { redactSecrets } from './secrets.ts'

test('masks secrets by field and by setting, and shows whether they are set', () => {
  const eventData = [
    {
      key: 'menu_sessions',
      childs: [
        { key: 'passcode', value: 12345, default: '11111' },
        { key: 'idle_lock_screen_pin', value: '' },
        { key: 'countdown_photos', value: 3 },
      ],
    },
  ]
  expect(redactSecrets({ passcode: 12345, eventToken: null, sharingMethodEmail: true, eventData })).toEqual({
    passcode: '***',
    eventToken: null,
    sharingMethodEmail: true,
    eventData: [
      {
        key: 'menu_sessions',
        childs: [
          { key: 'passcode', value: '***', default: '***' },
          { key: 'idle_lock_screen_pin', value: '' },
          { key: 'countdown_photos', value: 3 },
        ],
      },
    ],
  })
})

test('masks a guest who is the name of a member', () => {
  expect(redactSecrets({ sent: { 'anna@mail.example': 2 } })).toEqual({ sent: { '***': 2 } })
})

test.each([
  [
    'Status 401 for https://x.example/a?id=5&token=abc%20d&b=1',
    'Status 401 for https://x.example/a?id=5&token=***&b=1',
  ],
  ['{"access_token":"a\\"b","expires":3600}', '{"access_token":"***","expires":3600}'],
  ['authorization: Bearer abc.def-1', 'authorization: Bearer ***'],
  ['Joined WIFI:S:Guests;T:WPA;P:secret;;', 'Joined WIFI:S:Guests;T:WPA;P:***;;'],
  ['Joined WIFI:S:Guests;T:WPA;P:secret\n;;', 'Joined WIFI:S:Guests;T:WPA;P:***;;'],
  ['Sent to anna.b@mail.example and +4915112345678', 'Sent to *** and ***'],
  ['[2024-3-5 09:07:03 GMT+0100]: 5 files', '[2024-3-5 09:07:03 GMT+0100]: 5 files'],
])('in the text %s', (text, shown) => {
  expect(redactSecrets(text)).toBe(shown)
})

test('a long text costs no time', () => {
  const start = performance.now()
  redactSecrets('a'.repeat(300_000))
  expect(performance.now() - start).toBeLessThan(500)
})
