/*
 * Holds the table of tutorials and builds addresses on the maker's website. The links in the table
 * are fixed when the module loads, while the page with all tutorials is worked out at each call,
 * from the current language.
 */
import { i18nInstance, type TextKey } from '../../../i18n/i18n.ts'
import { config } from '../../../platform/config.ts'
import { chooseLanguage } from '../language.ts'

/**
 * The key identifies a row when the list is drawn. It must be unique but needn't be without gaps.
 */
type TutorialLinkEntry = { key: number; name: TextKey; link: string }

const category = (name: string) => `${config.WEBSITE_URL}/knowledge-base/category/${name}/`

/** Pages for operators. */
export const tutorials: readonly TutorialLinkEntry[] = [
  { key: 1, name: 'TUTORIAL_CREATE_EVENT', link: config.TUTORIAL_VIDEO_URL },
  { key: 2, name: 'TUTORIAL_PREPERATION', link: category('preparation') },
  { key: 3, name: 'TUTORIAL_MIRROR_BOOTH', link: category('mirror-booth') },
  { key: 4, name: 'TUTORIAL_EVENT', link: category('event') },
  { key: 5, name: 'TUTORIAL_AFTER_EVENT', link: category('after-event') },
  { key: 6, name: 'TUTORIAL_EFFECTS', link: category('overlay-audio') },
  { key: 7, name: 'TUTORIAL_GOPRO', link: category('gopro') },
  { key: 8, name: 'TUTORIAL_DSLR_WIRELESS', link: category('dslr-mirrorless') },
  { key: 10, name: 'TUTORIALS_INTEGRATED_SOLUTIONS', link: category('integrated-solutions') },
]

/**
 * One path for each result of chooseLanguage, so the lookup can't miss: "pt-BR" becomes pt and
 * gives /pt/tutoriais/.
 */
const paths = { en: '/tutorials/', es: '/es/tutoriales/', pt: '/pt/tutoriais/' }

/** The page with all tutorials, in the language that the booth speaks now. */
export const tutorialsPage = () => config.WEBSITE_URL + paths[chooseLanguage(i18nInstance.language)]
