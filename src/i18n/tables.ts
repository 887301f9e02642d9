// assets/texts has one file for each language, and added.json, the few texts that those lack, in all of them.
import added from '../../assets/texts/added.json'

type Texts = Record<string, string>

const files = import.meta.glob<Texts>('../../assets/texts/??.json', { eager: true, import: 'default' })

/** All texts by their keys, for each language. */
export const tables = new Map(
  Object.entries(added).map(([code, texts]) => [
    code,
    new Map(Object.entries<string>({ ...files[`../../assets/texts/${code}.json`], ...texts })),
  ]),
)
