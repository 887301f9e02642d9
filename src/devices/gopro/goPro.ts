/** The GoPro that the booth works with, if any. */
export type GoPro = { connectionMethod?: 'wired' | 'wireless'; modelName?: string }

/** Until the booth can connect to one. */
export const noGoPro: GoPro = {}

/** One model only films. */
export const takesPhotos = ({ modelName }: GoPro) => modelName !== 'HERO11 Black Mini'
