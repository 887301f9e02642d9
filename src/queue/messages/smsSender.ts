// From whom a guest gets an SMS. What is allowed differs from country to country.
import type { Preferences } from '../../core/preferences.ts'
import { CountryDialCodes } from './countryDialCodes.ts'
import phoneNumbers from './phoneNumbers.json'

const { CanadianAreaCodes, UKShortcode, USShortcode } = phoneNumbers

/** "+1" is Canada's code, and the United States' and others' too. */
export const isCanadianNumber = (phone: string) =>
  phone.startsWith('+1') && CanadianAreaCodes.includes(Number.parseInt(phone.slice(2, 5), 10))

/** The longest codes first: some countries' begin with another country's. */
const countries = CountryDialCodes.toSorted((one, other) => other.dial_code.length - one.dial_code.length)

export const supportsSMSSenderName = (phone: string) =>
  countries.find(({ dial_code }) => phone.startsWith(dial_code))?.sendername_support ?? false

/** Gateways refuse every message from another name. Operators, and the names of older events, don't know that. */
function toSenderName(name: string | null) {
  const plain = String(name ?? '')
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .trim()
  return /^(?=.*[a-z])[\w +&-]{1,11}$/i.test(plain) ? plain : ''
}

/** The sender's number or short code, and the name that replaces it where names are allowed. */
export function chooseSmsSender(
  phone: string,
  { smsSender, sharingMethodSmsSenderName }: Pick<Preferences, 'smsSender' | 'sharingMethodSmsSenderName'>,
) {
  const name = supportsSMSSenderName(phone) ? toSenderName(sharingMethodSmsSenderName) : ''
  if (phone.startsWith('+1') && !isCanadianNumber(phone)) return { sender: USShortcode, name }
  if (phone.startsWith('+44')) return { sender: UKShortcode, name }
  return { sender: smsSender ?? '', name }
}
