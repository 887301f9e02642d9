// For tests of pictures. They compare means, since JPEG blurs hard edges.

export type Color = [red: number, green: number, blue: number]

/** The mean colour of a square around a point. */
export function colorAt(picture: CanvasImageSource, x: number, y: number, size = 9): Color {
  const context = new OffscreenCanvas(9, 9).getContext('2d') as OffscreenCanvasRenderingContext2D
  context.drawImage(picture, x - size / 2, y - size / 2, size, size, 0, 0, 9, 9)
  const { data } = context.getImageData(0, 0, 9, 9)
  const mean = (channel: number) => data.reduce((sum, value, at) => sum + (at % 4 === channel ? value : 0), 0) / 81
  return [mean(0), mean(1), mean(2)]
}

export const isNear = (one: Color, other: Color) =>
  one.every((value, channel) => Math.abs(value - (other[channel] ?? 0)) < 12)
