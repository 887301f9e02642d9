// Numbers as texts, and texts as numbers.

/** A number, or a text that is a decimal number and nothing else. */
export const isNumber = (value: unknown): value is number | string =>
  typeof value === 'number'
    ? !Number.isNaN(value)
    : typeof value === 'string' && /^\s*[+-]?(Infinity|(\d+\.?\d*|\.\d+)([eE][+-]?\d+)?)\s*$/.test(value)

/** How far apart two numbers are; 0 when one is missing or 0. */
export const getDifference = (one?: number | null, other?: number | null) => (one && other ? Math.abs(one - other) : 0)

/** 1536 becomes "1.5 KB". */
export function formatBytes(count: number, decimals = 2) {
  if (!count) return '0 Bytes'
  const units = ['Bytes', 'KB', 'MB', 'GB', 'TB', 'PB', 'EB', 'ZB', 'YB']
  const unit = Math.floor(Math.log(count) / Math.log(1024))
  return `${Number((count / 1024 ** unit).toFixed(Math.max(0, decimals)))} ${units[unit]}`
}

/** To two decimals. A half goes up: 2.375 becomes 2.38. */
export const round2 = (number: number) => Math.round(number * 100) / 100

export const twoDigits = (number: number) => String(number).padStart(2, '0')

/** 75 becomes "01:15", and 3725 "01:02:05". */
export function formatVideoDuration(seconds: number) {
  const fields = [Math.floor(seconds / 3600), Math.floor((seconds % 3600) / 60), Math.round(seconds % 60)]
  return fields
    .map(twoDigits)
    .slice(seconds < 3600 ? 1 : 0)
    .join(':')
}

/** 5.5 becomes "0:06", and 59.6 "1:00". */
export function formatToMinutesSeconds(seconds: number) {
  const whole = Math.round(seconds)
  return `${Math.floor(whole / 60)}:${twoDigits(whole % 60)}`
}
