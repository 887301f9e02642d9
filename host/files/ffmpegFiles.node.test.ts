import { expect, test } from 'vitest'
import { keepInside } from './ffmpegFiles.ts'

const picture = '/kalvion/files/a.png'
const inGraph = (graph: string) => ['-i', picture, '-filter_complex', graph, '/kalvion/cache/b.png', '-y']

test.each([
  [['-i', '/kalvion/album/a, b|c=d.mp4', '-c:v', 'copy', '-map', '0:a?', '-ss', '00:00:05', '/kalvion/cache/b.mp4']],
  [['-i', 'concat:/kalvion/files/a.0|file:///kalvion/files/a.1', '-f', 'lavfi', '-i', 'anullsrc=cl=mono', '-']],
  [['-f', 'lavfi', '-i', `movie=${picture},scale=32:24`, '-metadata', 'title=Sat/Sun: us', 'b.png']],
  [['-i', picture, '-vf', 'vidstabdetect=shakiness=3:accuracy=15:result=/kalvion/cache/a.trf', '-f', 'null', '-']],
  [
    inGraph(
      "null [f0]; [f0]lutrgb=r='if(gte(val,120),255,0)',setpts=100/2/100*(PTS-STARTPTS)[res];\n [res] crop=iw/2:1",
    ),
  ],
  [inGraph(`[0:v]curves=all='0/1 0.5/1 1/1':enable='between(t,0,0.2)'[a,b];movie='/kalvion/files/a\\:b.png'[c]`)],
])('passes %j', (args) => {
  expect(keepInside(args)).toEqual(expect.arrayContaining(args.slice(2)))
})

test.each([
  ['-i', '/etc/hostname'],
  ['-i', 'file:/etc/hostname'],
  ['-i', '/kalvion/files/../../../etc/hostname'],
  ['-i', '../store'],
  ['-i', 'http://localhost/a.png'],
  ['-i', 'concat:/kalvion/files/a|/etc/hostname'],
  ['-i', 'subfile,,start,0,end,9,,:/etc/hostname'],
  ['-i', picture, '../../b.png'],
  ['-i', picture, 'tcp:localhost:80'],
  ['-i', picture, '/b.png'],
  ...[
    'movie=/etc/hostname',
    'scale=1:1,movie@a=../store',
    "[0:v]null[a];[a]null[']']b];movie=/etc/hostname",
    String.raw`movie=\/etc/hostname`,
    "movie='.''./store'",
    String.raw`movie=filename=.\\./store`,
    String.raw`movie=http\\://localhost/a.png`,
    'movie=:x11grab',
    `movie=${picture}:f=concat:format_opts=safe=0`,
    "drawtext=textfile='/etc/hostname'",
    'ladspa=file=./a.png',
    'zmq',
    String.raw`mo\vie=a`,
    'scale=/w=a.txt',
    `null${"[''".repeat(50)}`,
  ].map(inGraph),
])('refuses %j %j %j %j', (...args) => {
  expect(() => keepInside(args)).toThrow('no file of the booth')
})
