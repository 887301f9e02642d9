// What may be told of an error outside of this booth: where the code failed, and how. Messages also quote what they
// complain about, which may be a guest's address, a picture or a token. So a message ends where that could begin.
import { readPreferences } from '../preferences.ts'
import { redactSecrets } from './secrets.ts'

/** The beginnings in which the device host, the system and the browser name what is the code's own. */
const ofCode = new RegExp(
  [
    '^(?:[a-z]+[.](?!(?:jpe?g|png|webp|avif|gif|svg|mp4|mov|mp3|json|txt|zip):)[a-zA-Z]+: )?',
    '(?:E[A-Z]+: )?',
    '(?:Error speed test: )?',
    "(?:Cannot (?:read|set) properties of [a-z]+ [(][a-z]+ing '[a-zA-Z_$][\\w$]*'[)]",
    "|Failed to [a-z]+ '\\w+'(?: on '\\w+')?: ",
    '|[\\w$.]+ is not (?:a function|a constructor|iterable|defined)\\b)?',
  ].join(''),
)

/** Quotes, records, addresses, files, long numbers, what follows a colon, and what is masked already. */
const notOfCode = /["`“”„«{[<=*:\n]|(?<!\w)['‘]|\S*[/\\@]|\S*\d{4}|\+\d|\S+\.\w/

function shorten(text: string) {
  const { eventName } = readPreferences()
  const shown = redactSecrets((eventName ? text.replaceAll(eventName, '***') : text).slice(0, 300))
  const start = ofCode.exec(shown)?.[0].length ?? 0
  const rest = shown.slice(start).search(notOfCode)
  return rest < 0 ? shown : `${shown.slice(0, start + rest)}…`
}

const frame = /^\s+at (?:([\w$.<># ]+) .*\()?(?:.*\/)?([\w.-]+\.[cm]?[jt]sx?)(?:\?[^:]*)?(:\d+:\d+)\)?$/

/** The lines that name a place in the code, such as "at draw (index.js:12:345)". */
const readPlaces = (stack: string) =>
  stack.split('\n').flatMap((line) => {
    const [, name, file, position] = frame.exec(line) ?? []
    if (!file) return []
    return name ? `at ${name} (${file}${position})` : `at ${file}${position}`
  })

/** Anything can be thrown. The same error has the same description, whomever it met. */
export function describeError(error: unknown) {
  try {
    if (!(error instanceof Error)) return { name: 'Error', message: describeValue(error), stack: '' }
    return {
      name: /^\w{1,50}$/.test(error.name) ? error.name : 'Error',
      message: shorten(String(error.message)),
      stack: readPlaces(String(error.stack)).join('\n'),
    }
  } catch {
    // Whoever reports an error must not meet the next one here.
    return { name: 'Error', message: 'It has no description', stack: '' }
  }
}

const describeValue = (value: unknown) =>
  typeof value === 'string' ? shorten(value) : Object.prototype.toString.call(value)
