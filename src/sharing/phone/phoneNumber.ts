/** What the guest typed, with the dial code. Who has none types the whole number, and the keypad has no "+". */
export const toPhoneNumber = (dialCode: string, digits: string) => digits && `${dialCode || '+'}${digits}`

/** Whether there may be such a phone anywhere. After "+1" there are always ten digits; other numbers have 7 to 15 in all. */
export const isPhoneNumber = (number: string) => /^\+(1\d{10}|[2-9]\d{6,14})$/.test(number)
