import { controllers } from '../controllers.ts'

const allNames = Object.values(controllers).flatMap(({ names }) => names)

/** Texts in the names of the devices that a row connects, by its key. */
const wanted: Record<string, readonly string[] | undefined> = {
  bt_default_connect: [...allNames, 'SP110E', 'SP107E'],
  bt_achha_connect: controllers.pbecc?.names,
  bt_chacktok_connect: controllers['360 controller']?.names,
}

/** Whether a row connects the device with this name. */
export const fitsRow = (row: string, name: string) => !!wanted[row]?.some((text) => name.includes(text))

export const isController = (name: string) => fitsRow('bt_default_connect', name)
