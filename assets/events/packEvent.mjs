// The archive of an event that needs no backend: its description, and the files that this names.
import { readFileSync } from 'node:fs'

const references = [
  'overlay',
  'video_overlay',
  'background_image',
  'positioning',
  'overlay_positioning',
  'attract_screen',
  'audio',
]

/**
 * Every file of the archive, with its path there: all lie in one folder, which the description is named after.
 * @param {string} folder "event" and something that tells it from others
 * @param {object} event
 * @param {URL} art where the files lie that the event names
 */
export function packEvent(folder, event, art) {
  const named = new Set()
  const description = JSON.stringify(event, (key, value) => {
    if (value && references.includes(key)) named.add(value)
    return value
  })
  return [
    { name: `${folder}/${folder[0].toUpperCase()}${folder.slice(1)}.json`, data: Buffer.from(description) },
    ...[...named].map((name) => ({ name: `${folder}/${name}`, data: readFileSync(new URL(name, art)) })),
  ]
}
