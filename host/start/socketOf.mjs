import { createHash } from 'node:crypto'

/**
 * Where the booth that works with a data folder can be spoken to. There is no such file, so the system frees the name
 * however the booth ends. Plain JavaScript, since `npm start` asks for it before anything is built.
 * @param {string} folder
 */
export const socketOf = (folder) => `\0kalvion-${createHash('sha256').update(folder).digest('hex')}`
