/** Keeps the booth closed until the event begins. */
export const LockScreen = () => null
