import { expect, test } from 'vitest'
import { fillDisplay, readMonitors, scaleOf } from './display.ts'

test.each([
  {
    where: 'a booth with a television to its left',
    list: `Monitors: 2
 0: +HDMI-1 1920/1210x1080/680+0+0  HDMI-1
 1: +*DP-2 1080/309x1920/549+1920+0  DP-2
`,
    scale: 1.35,
    place: { left: 1422, top: 0, right: 2222, bottom: 1423 },
  },
  {
    where: 'a large display alone',
    list: 'Monitors: 1\n 0: +HDMI-1 3840/1210x2160/680+0+0  HDMI-1\n',
    scale: 2.7,
    place: { left: 0, top: 0, right: 1423, bottom: 800 },
  },
  {
    where: 'a small one, whose points never get smaller',
    list: 'Monitors: 1\n 0: +*DSI-1 1024/154x600/86+0+0  DSI-1\n',
    scale: 1,
    place: { left: 0, top: 0, right: 1024, bottom: 600 },
  },
])('Chromium fills $where', ({ list, scale, place }) => {
  const display = readMonitors(list)
  expect(display && [scaleOf(display), fillDisplay(display, scale)]).toMatchObject([scale, place])
})
