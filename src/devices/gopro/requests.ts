// What the booth asks of a GoPro through its HTTP interface. Each request ends, also when the camera keeps silent.
import { date, ofDevice, sleep } from '../../core/clock.ts'
import type { GoproSettingID } from '../../core/enums.ts'
import { readPreferences } from '../../core/preferences.ts'
import { config } from '../../platform/config.ts'
import { download } from '../../platform/files.ts'
import { request } from '../../platform/internet/http.ts'
import { GoproModel, readGoPro } from './goPro.ts'

/** For what the camera only has to note. */
const SHORT = 1000
const LONG = 10_000

/** On a cable each camera has an address of its own. */
export function getHost() {
  const { goProHost } = readPreferences()
  return (readGoPro().connectionMethod === 'wired' && goProHost) || config.GOPRO_URL
}

export const askGoPro = (path: string, deadline = LONG) => request(getHost() + path, { deadline })

/** It loses what comes too soon after something else. */
function rest() {
  const { HERO9, HERO10, HERO12, HERO13, HERO_LEGACY } = GoproModel
  const quick: unknown[] = [HERO9, HERO10, HERO12, HERO13, HERO_LEGACY]
  return sleep(ofDevice(quick.includes(readGoPro().modelName) ? 100 : 500))
}

async function command(path: string) {
  await rest()
  return askGoPro(`/gp/gpControl/${path}`, SHORT)
}

export const goProChangeSetting = (id: GoproSettingID, value: number) => command(`setting/${id}/${value}`)
export const changeMode = (mode: 'photo' | 'video') => command(`command/mode?p=${mode === 'photo' ? 1 : 0}`)

export const askToDeleteLast = () => askGoPro('/gp/gpControl/command/storage/delete/last', SHORT)

/** On a cable, the camera only obeys whoever has taken control of it. */
export async function control(isOn: boolean) {
  if (readGoPro().connectionMethod === 'wired')
    await askGoPro(`/gopro/camera/control/wired_usb?p=${isOn ? 1 : 0}`, SHORT)
}

/** `ap_ssid` is the name of its own network. */
export type GoProInfo = { model_name: string; ap_ssid: string }

/** Undefined when no GoPro answers. */
export async function getGoProInfo(): Promise<GoProInfo | undefined> {
  const { status, json } = await askGoPro('/gp/gpControl/info')
  const info = json<{ info?: Partial<GoProInfo> }>()?.info
  if (status !== 200 || !info?.model_name) return undefined
  return { model_name: String(info.model_name), ap_ssid: String(info.ap_ssid ?? '') }
}

/** Over the air, the oldest models ask for the end of the pairing instead. Answers whether the camera did it. */
export async function setCameraDateTime({ model_name }: GoProInfo) {
  const isOld = model_name === GoproModel.HERO7 || model_name === GoproModel.HERO8
  if (isOld && readGoPro().connectionMethod === 'wireless') {
    const end = '/gp/gpControl/command/wireless/pair/complete?success=1&deviceName=Kalvion'
    return (await askGoPro(end)).status === 200
  }
  const now = date()
  const day = [now.getFullYear(), now.getMonth() + 1, now.getDate()].join('_')
  const time = [now.getHours(), now.getMinutes(), now.getSeconds()].join('_')
  return (await askGoPro(`/gopro/camera/set_date_time?date=${day}&time=${time}`)).status === 200
}

/** A file on the camera, and when it was made, in seconds. */
export type MediaEntry = { n: string; mod: string | number }

/** The files on the camera, in its order. Undefined when it doesn't tell. */
export async function getMediaList(): Promise<MediaEntry[] | undefined> {
  await sleep(ofDevice(500))
  const { ok, json } = await askGoPro('/gp/gpMediaList')
  const media = ok ? json<{ media?: { fs?: MediaEntry[] }[] }>()?.media : undefined
  if (!Array.isArray(media)) return undefined
  const files = media[0]?.fs
  return Array.isArray(files) ? files.filter((file) => typeof file?.n === 'string') : []
}

/** Loads a file of the camera into a folder. Answers its path there once it is whole. */
export async function getMedia(name: string, folder: string) {
  // It becomes part of a path.
  if (!name || /[/\\]|\.\./.test(name)) return undefined
  const path = `${folder}/${name}`
  const { status } = await download(`${getHost()}/videos/DCIM/100GOPRO/${encodeURIComponent(name)}`, path)
  return status === 200 ? path : undefined
}
