type Props = { show: boolean; onDone: () => void; onClose: () => void }

/** The keypad that takes a passcode. */
export const Password = (_props: Props) => null
