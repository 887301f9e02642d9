// A wireless adapter for tests: the system's real programs talk to a stand-in for NetworkManager, on a bus of their own.
import { execFile } from 'node:child_process'
import { once } from 'node:events'
import { promisify } from 'node:util'
import { mustRun, start, systemBus } from './systemBus.ts'

const service = 'org.freedesktop.NetworkManager'
const manager = '/org/freedesktop/NetworkManager'
const adapter = `${manager}/Devices/wifi`

/** Every program that this test starts sees the adapter from now on. */
export async function plugInWifi() {
  await systemBus()
  const standIn = start('/usr/bin/python3', '-m', 'dbusmock', '--system', '--template', 'networkmanager')
  let heard = ''
  standIn.stdout.on('data', (text) => {
    heard += text
  })
  const isThere = () =>
    tell(manager, 'AddWiFiDevice', 'string:wifi', 'string:wlan0', 'uint32:30').catch(() => standIn.exitCode !== null)
  while (!(await isThere()));
  mustRun(standIn)

  let networks = 0
  return {
    /** What the stand-in was asked to do. */
    heard: () => heard,

    /** A network that the adapter sees with its next scan. */
    switchOn(name: string, security: 'WPA' | 'WEP' = 'WPA') {
      const id = `ap${++networks}`
      const sender = [adapter, id, name, `00:23:F8:7E:12:B${networks}`].map((text) => JSON.stringify(text))
      const flags = `dbus.UInt32(${security === 'WPA' ? 256 : 0})`
      const scan = `
import time
if '${manager}/AccessPoint/${id}' not in objects:
  objects['${manager}'].AddAccessPoint(${sender}, 2, 2425, 5400, dbus.Byte(82), 256)
  objects['${manager}/AccessPoint/${id}'].UpdateProperties('${service}.AccessPoint', {'WpaFlags': ${flags}, 'RsnFlags': ${flags}})
now = dbus.Int64(time.clock_gettime(time.CLOCK_BOOTTIME) * 1000)
self.UpdateProperties('${service}.Device.Wireless', {'LastScan': now})`
      return addMethod(adapter, `${service}.Device.Wireless`, 'RequestScan', 'a{sv}', '', scan)
    },

    /** As networks do after a wrong password. */
    refuse: () => addMethod(manager, service, 'AddAndActivateConnection', 'a{sa{sv}}oo', 'oo', 'raise Exception(args)'),

    /** As people do in the system's settings. */
    switchOff: () => promisify(execFile)('nmcli', ['radio', 'wifi', 'off']),

    hang: () => standIn.kill('SIGSTOP'),

    async unplug() {
      const ended = once(standIn, 'exit')
      standIn.kill('SIGKILL')
      await ended
    },
  }
}

/** Tells the stand-in how its world is. */
const tell = (path: string, method: string, ...args: string[]) =>
  promisify(execFile)('dbus-send', [
    ...['--system', '--print-reply', `--dest=${service}`],
    ...[path, `org.freedesktop.DBus.Mock.${method}`, ...args],
  ])

const addMethod = (path: string, ...method: string[]) =>
  tell(path, 'AddMethod', ...method.map((text) => `string:${text}`))
