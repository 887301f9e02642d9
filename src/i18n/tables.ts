// assets/texts has one file for each language, and in added/ another with the texts that the first one lacks.
type Texts = Record<string, string>

const files = import.meta.glob<Texts>('../../assets/texts/??.json', { eager: true, import: 'default' })
const added = import.meta.glob<Texts>('../../assets/texts/added/??.json', { eager: true, import: 'default' })

/** All texts by their keys, for each language. */
export const tables = new Map(
  Object.entries(files).map(([path, texts]) => {
    const file = path.slice(-7)
    return [file.slice(0, 2), new Map(Object.entries({ ...texts, ...added[`../../assets/texts/added/${file}`] }))]
  }),
)
