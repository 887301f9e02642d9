// Effects that look like an old television.
import { changeBetween, type Scene } from './parts.ts'

/** Green and blue slip below the red, as on a badly adjusted tube. */
const slipped = ({ width, height }: Scene) => [
  `nullsrc=size=${width}x${height} [base]`,
  '[base]split=3[base1][base2][base3]',
  '[v2splitCRT]split=3[r][g][b]',
  '[r]lutrgb=g=0:b=0[red]',
  '[g]lutrgb=r=0:b=0[green]',
  '[b]lutrgb=r=0:g=0[blue]',
  '[base1][red]overlay=y=0:shortest=1,format=rgb24[x]',
  '[base2][green]overlay=y=20:shortest=1,format=rgb24[y]',
  '[base3][blue]overlay=y=20:shortest=1,format=rgb24[z]',
  "[x][y]blend=all_mode='addition'[xy]",
  "[xy][z]blend=all_mode='addition'[xyz]",
  `[xyz]crop=${width}:${height - 20}:0:20, scale=${width}:${height}:out_color_matrix=bt709, setsar=1:1[effect]`,
]

/** Five such pictures after each other, with a black line between them, over which a window moves. */
function roll(scene: Scene, line: string, stack: 'hstack' | 'vstack', window: string) {
  const copies = '[effect1][effect2][effect3][effect4][effect5]'
  const chains = [
    ...slipped(scene),
    `[effect]pad=${line}:0:0:color=black[withBlack]`,
    `[withBlack]split=5${copies}`,
    `${copies}${stack}=inputs=5, crop=${scene.width}:${scene.height}:${window} [endEffect]`,
  ]
  return changeBetween(scene, 'CRT', chains, 'endEffect')
}

const swing = (length: number) => `${length}/2 + (sin(t*2*PI/4)*(${length}*0.4+100)/2)`

/** Swings to the sides. */
export const crt1 = (scene: Scene) => roll(scene, 'iw+10:ih', 'hstack', `x='${swing(5 * scene.width)}' - 400:y=0`)

/** Runs to one side and back. */
export const crt2 = (scene: Scene) => {
  const { width } = scene
  const run = `if(lte(mod(t,3),1.5), 5*${width} - ${width} - (mod(t,3)/1.5)*4*${width}, (mod(t,3)-1.5)/1.5*4*${width})`
  return roll(scene, 'iw+10:ih', 'hstack', `x='${run}': y=0`)
}

/** Swings up and down. */
export const crt3 = (scene: Scene) => roll(scene, 'iw:ih+10', 'vstack', `x=0:y='${swing(5 * scene.height)}' - 400`)

/** Coarse, with lines that blink. */
export const crtBase = (scene: Scene) => {
  const { width, height } = scene
  const lines = Array.from(
    { length: Math.floor(height / 10) },
    (_, line) =>
      `drawbox=y=${line * 10}:color=white@0.3:width=${width}:height=2:t=fill:enable='between(mod(t,1),0,0.5)'`,
  )
  const chains = [
    `[v2splitCRT] scale=iw/10:ih/10,scale=${width}:${height}:flags=neighbor [pixelated]`,
    `[pixelated] ${lines.join(',')} [endEffect]`,
  ]
  return changeBetween(scene, 'CRT', chains, 'endEffect')
}
