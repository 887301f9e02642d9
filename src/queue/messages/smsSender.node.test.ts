import { expect, test } from 'vitest'
import { chooseSmsSender, isCanadianNumber } from './smsSender.ts'

test.each([
  { phone: '+12045550100', where: 'Canada', sender: '+1000', name: '' },
  { phone: '+12125550100', where: 'the United States', sender: '59162', name: '' },
  { phone: '+18765550100', where: 'Jamaica', sender: '59162', name: 'Ana' },
  { phone: '+447700900100', where: 'the United Kingdom', sender: '60699', name: 'Ana' },
  { phone: '+34600111222', where: 'Spain', sender: '+1000', name: 'Ana' },
  { phone: '+5511987654321', where: 'Brazil', sender: '+1000', name: '' },
  { phone: '+999', where: 'nowhere', sender: '+1000', name: '' },
])('an SMS to $where comes from $sender or "$name"', ({ phone, sender, name }) => {
  const event = { smsSender: '+1000', sharingMethodSmsSenderName: 'Ana' }
  expect(chooseSmsSender(phone, event)).toEqual({ sender, name })
})

test.each([
  ['Rosa & Ben', 'Rosa & Ben'],
  ['Müller ', 'Muller'],
  ['Rosa’s Photobooth', ''],
  ['360', ''],
])('an SMS from "%s" comes from "%s" or else from the number', (sharingMethodSmsSenderName, name) => {
  expect(chooseSmsSender('+34600111222', { smsSender: '+1000', sharingMethodSmsSenderName }).name).toBe(name)
})

test.each(['', '+1', '+120', '+34204', '12045550100'])('"%s" is no Canadian number', (phone) => {
  expect(isCanadianNumber(phone)).toBe(false)
})
