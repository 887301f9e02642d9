// Which files FFmpeg may open. Its arguments hold texts of events, such as names and colours, and FFmpeg takes many texts
// for files: protocols, playlists, filters that read, write or even load a program. So only what is known to stay in the
// booth's folders passes.

/** Filters that open nothing. Look through the options of one before you add it. */
const filters = new Set(
  `acopy adelay afade aformat alphaextract alphamerge amix anull anullsrc apad aresample areverse asetpts asplit atempo
  atrim blend boxblur color colorbalance colorchannelmixer colorize colorkey colorlevels compand concat copy crop drawbox
  edgedetect eq exposure fade format fps framerate gblur geq gradients hflip hstack hue loop loudnorm lut lutrgb lutyuv
  minterpolate mix monochrome negate noise null nullsrc overlay pad palettegen perspective pixelize premultiply reverse
  rgbashift rgbtestsrc rotate scale scale2ref select setdar setparams setpts setsar settb showwavespic sine smptebars split testsrc
  testsrc2 thumbnail tile tmix tonemap tpad transpose trim unpremultiply unsharp vflip vignette volume vstack xfade xstack
  zoompan zscale`.split(/\s+/),
)

/** Filters that can open files, with the options that they may have. */
const fileFilters = new Map([
  ['movie', ['filename', 'loop', 'seek_point', 'streams']],
  ['amovie', ['filename', 'loop', 'seek_point', 'streams']],
  ['curves', ['preset', 'master', 'all', 'red', 'green', 'blue', 'r', 'g', 'b', 'enable']],
  ['paletteuse', ['dither', 'bayer_scale', 'diff_mode']],
  ['vidstabdetect', ['result', 'shakiness', 'accuracy']],
  ['vidstabtransform', ['input', 'smoothing', 'interpol']],
])

/** Inputs that lead to no other files. A playlist does, whatever its name ends with; FFmpeg guards its own lists. */
const formats = `lavfi,concat,image2,rawvideo,mjpeg,mov,matroska,avi,asf,mpeg,mpegts,mp3,wav,aac,flac,ogg,amr,gif,apng,
  png_pipe,jpeg_pipe,webp_pipe,bmp_pipe,tiff_pipe,svg_pipe`.replace(/\s/g, '')

/**
 * FFmpeg takes "Wedding%20day.png" for the name of numbered pictures, and "Ready?%20Go.png" for that of several. It looks for
 * the first of them. In a list, if only of one, it takes a name as it is.
 */
const asOneFile = (path: string) => (/^\/[^|]*(%\d*d|%\[|[*?{])[^|]*$/.test(path) ? `concat:${path}|` : path)

/** Answers the arguments with which FFmpeg stays in the booth's folders. Throws where they would lead out. */
export const keepInside = (args: readonly string[]) =>
  args.flatMap((given, position) => {
    if (given === '-i') return ['-format_whitelist', formats, given]
    const arg = given.replaceAll('file:///kalvion/', '/kalvion/')
    const option = args[position - 1] ?? ''
    const isInput = option === '-i'
    const paths = arg.startsWith('concat:') ? arg.slice('concat:'.length).split('|') : [arg]
    if (isInput && paths.every(isOfBooth)) return asOneFile(arg)
    const isGraph = isInput || /^-(vf|af|lavfi|filter(_complex)?)(:|$)/.test(option)
    if (isGraph ? !staysInside(arg) : leadsOut(arg)) throw new Error(`no file of the booth: ${given}`)
    return arg
  })

const hasDots = (path: string) => /(^|\/)\.\.(\/|$)/.test(path)
const isOfBooth = (path: string) => /^\/kalvion\/(files|cache|album|assets)\//.test(path) && !hasDots(path)

/** Whether FFmpeg could take a text for a file elsewhere. A bare name is none: it works in the booth's files. */
const leadsOut = (text: string) => hasDots(text) || (/^\s*(\/|[a-z][\w+.-]*(:|,,))/i.test(text) && !isOfBooth(text))

/** A pattern: characters up to one of these that is neither quoted nor escaped. */
const upTo = (ends: string) => String.raw`(?:\\.|'[^']*(?:'|$)|[^\\'${ends}])+`
const split = (text: string, ends: string) => text.match(new RegExp(upTo(ends), 'gs')) ?? []
const unquote = (text: string) =>
  text.replace(/\\(.)|'([^']*)'?/gs, (_, escaped = '', quoted = '') => escaped + quoted).trim()

/** Reads a graph as FFmpeg does: quotes and backslashes count once for the filter, and once more for its options. */
function staysInside(graph: string) {
  const labels = new RegExp(String.raw`\[${upTo('\\]')}\]|${upTo('[')}`, 'gs')
  const chain = graph.replace(labels, (found) => (found.startsWith('[') ? ',' : found))
  return split(chain, ',;').every((filter) => {
    if (!filter.trim()) return true
    const [, name = '', quoted = ''] = /^\s*(\w+)(?:@\w+)?\s*(?:=(.*))?$/s.exec(filter) ?? []
    const options = unquote(quoted)
    // Newer versions read an option's value from a file when a slash stands before its name.
    if (filters.has(name)) return !/(^|:)\s*\//.test(options)
    const allowed = fileFilters.get(name)
    return (
      allowed &&
      split(options, ':').every((option, position) => {
        const [, key, value = ''] = /^(?:(\w+)=)?(.*)$/s.exec(option) ?? []
        return key ? allowed.includes(key) && !leadsOut(unquote(value)) : position === 0 && isOfBooth(unquote(value))
      })
    )
  })
}
