export const Recording = () => null
