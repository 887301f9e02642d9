import { expect, test } from 'vitest'
import { fitDisplay, readMonitors } from './display.ts'

test.each([
  {
    where: 'a booth with a television to its left',
    list: `Monitors: 2
 0: +HDMI-1 1920/1210x1080/680+0+0  HDMI-1
 1: +*DP-2 1080/309x1920/549+1920+0  DP-2
`,
    flags: ['--force-device-scale-factor=1.35', '--window-position=1422,0', '--window-size=800,1423'],
  },
  {
    where: 'a large display alone',
    list: 'Monitors: 1\n 0: +HDMI-1 3840/1210x2160/680+0+0  HDMI-1\n',
    flags: ['--force-device-scale-factor=2.7', '--window-position=0,0', '--window-size=1423,800'],
  },
  {
    where: 'a small one, whose points never get smaller',
    list: 'Monitors: 1\n 0: +*DSI-1 1024/154x600/86+0+0  DSI-1\n',
    flags: ['--force-device-scale-factor=1', '--window-position=0,0', '--window-size=1024,600'],
  },
  {
    where: 'one whose operator has chosen the scale',
    list: 'Monitors: 1\n 0: +*HDMI-1 1080/309x1920/549+0+0  HDMI-1\n',
    chosen: '--force-device-scale-factor=1.5',
    flags: ['--force-device-scale-factor=1.5', '--window-position=0,0', '--window-size=720,1280'],
  },
])('Chromium fills $where', ({ list, chosen, flags }) => {
  const display = readMonitors(list)
  expect(display && fitDisplay(display, chosen ? [chosen] : [])).toEqual(flags)
})
