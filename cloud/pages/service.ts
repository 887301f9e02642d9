/*
 * Answers for the web pages that the booth links to. The speed test and the gallery bring routes
 * of their own, and other GET addresses get a placeholder titled after the last part of their
 * path. The order of the routes counts, as the first that fits answers: "/:language/:page" would
 * catch "/speed-test/data" if it stood before the spread ones.
 */
import { html, showPage } from '../html.ts'
import type { Service } from '../service.ts'
import { effectsGallery } from './effectsGallery.ts'
import { speedTest } from './speedTest.ts'

const words = {
  en: {
    privacy: 'Privacy statement',
    terms: 'Terms and conditions',
    about: 'This page is a placeholder. The organiser of the event puts the address of the real one into the settings.',
  },
  es: {
    privacy: 'Declaración de privacidad',
    terms: 'Términos y condiciones',
    about: 'Esta página es provisional. El organizador del evento indica la dirección de la definitiva en los ajustes.',
  },
  pt: {
    privacy: 'Declaração de privacidade',
    terms: 'Termos e condições',
    about: 'Esta página é provisória. O organizador do evento indica o endereço da definitiva nas configurações.',
  },
}

type Language = keyof typeof words

export default {
  title: 'Web pages',
  about: 'Privacy statement, terms, help and the other pages that the booth links to.',
  // A path that ends in a slash has an empty last part, which "/:language/:page" doesn't accept.
  // So "/es/" goes to the star, where empty parts are dropped and "es" is the page.
  open: () => ({
    ...speedTest,
    ...effectsGallery,
    'GET /:language/:page': ({ params: { language = '', page = '' } }) =>
      language in words ? showPlaceholder(page, language as Language) : showPlaceholder(page),
    /** The website's other pages, such as /knowledge-base/category/gopro/. */
    'GET /*': ({ params }) => showPlaceholder(params['*']?.split('/').filter(Boolean).at(-1) ?? ''),
  }),
} satisfies Service

function showPlaceholder(page: string, language: Language = 'en') {
  const texts = words[language]
  // Only these two titles are translated. Others come from the path: "video-help" becomes "Video
  // help", and an empty page falls through to the fixed title below.
  const title = page === 'privacy' || page === 'terms' ? texts[page] : capitalise(page.replaceAll('-', ' '))
  return showPage(title || 'Kalvion', html`<p>${texts.about}</p>`, { language })
}

const capitalise = (text: string) => text.charAt(0).toUpperCase() + text.slice(1)
