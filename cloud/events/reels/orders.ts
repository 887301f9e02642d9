import { randomUUID } from 'node:crypto'
import { mkdirSync } from 'node:fs'
import { join } from 'node:path'
import type { Settings } from '../../../host/settings.ts'
import { listGalleries } from '../../webgallery/galleries.ts'
import { openJson } from '../jsonFile.ts'
import { makeReel } from './film/reel.mjs'
import { looks } from './looks.ts'
import type { Order } from './readOrder.ts'

type Stored = {
  id: string
  event: string
  /** Of the film. */
  name: string
  state: 'waiting' | 'made' | 'failed'
  order: Order
}

/** Makes films one after another. Those that weren't made when the services ended are made when they start again. */
export function openOrders(folder: string, settings: Settings) {
  mkdirSync(folder, { recursive: true })
  const stored = openJson<readonly Stored[]>(join(folder, 'orders.json'), [])
  const pathOf = ({ id }: Stored) => join(folder, `${id}.mp4`)
  let last = Promise.resolve()

  async function make(one: Stored) {
    let state: Stored['state'] = 'made'
    try {
      const { look, format, media, ...words } = one.order
      const gallery = listGalleries(settings).find(({ id }) => String(id) === one.event)
      await makeReel({
        ...words,
        template: looks[look - 1],
        format: format.toLowerCase(),
        media: media.map((name) => `${gallery?.storage}/${gallery?.folder}${encodeURIComponent(name)}`),
        output: pathOf(one),
      })
    } catch (error) {
      state = 'failed'
      console.error(`The show reel "${one.name}" can't be made:`, error)
    }
    stored.write(stored.read().map((other) => (other.id === one.id ? { ...other, state } : other)))
  }

  const begin = (one: Stored) => {
    last = last.then(() => make(one))
  }
  for (const one of stored.read()) if (one.state === 'waiting') begin(one)

  return {
    async add(order: Order) {
      const look = looks[order.look - 1].name.replace(/ \d+$/, '')
      const number = stored.read().filter(({ event }) => event === order.event).length + 1
      const name = `${look} ${order.format} ${number}.mp4`
      const one: Stored = { id: randomUUID(), event: order.event, name, state: 'waiting', order }
      stored.write([...stored.read(), one])
      begin(one)
      return one.id
    },
    listReady: (event: string) => stored.read().filter((one) => one.event === event && one.state === 'made'),
    find(id?: string, name?: string) {
      const one = stored.read().find((one) => one.id === id && one.name === name && one.state === 'made')
      return one && pathOf(one)
    },
  }
}
