/*
 * Serves the news for operators as one fixed list, and the picture that the first message refers
 * to. The list is built anew for each request, because its image and links depend on the service's
 * own address and the website's. Every language is in the one answer: an entry carries its lang,
 * and the reader has to pick. Messages are HTML text; the last one holds a script, a frame, a form
 * and a javascript: link, of which the reader should show only the texts, as the message itself
 * says.
 */
import type { Settings } from '../../../host/settings.ts'
import type { Context, Routes } from '../../service.ts'
import { sendAsset } from '../sendAsset.ts'

/**
 * The picture's route has to match the path in the first message's img, address plus
 * /news/friends.png.
 */
export const createNews = ({ address, settings }: Context): Routes => ({
  'GET /:env/news': () => Response.json(listNews(address, settings)),
  'GET /news/friends.png': () => sendAsset('art/guests/friends.png'),
})

/** What the backend tells operators, in all languages, the newest first. */
const listNews = (address: string, { WEBSITE_URL }: Settings) => [
  {
    lang: 'en',
    title: 'Share your photos on the big screen',
    message: `
      <p>Connect a <b>television</b> to your booth, and every new photo appears on it.</p>
      <img src="${address}/news/friends.png" alt="Four friends at a party">
      <h3>How it works</h3>
      <ol><li>Plug the television in.</li><li>Choose <i>TV Functions</i> in the menu.</li></ol>
      <p><a href="${WEBSITE_URL}/knowledge-base/">Read more about it</a> before your next event.</p>`,
    creation_date: '2026-09-01T09:00:00Z',
  },
  {
    lang: 'es',
    title: 'Comparte tus fotos en la pantalla grande',
    message: '<p>Conecta un <b>televisor</b> a tu cabina y cada foto nueva aparecerá en él.</p>',
    creation_date: '2026-09-01T09:00:00Z',
  },
  {
    lang: 'pt',
    title: 'Compartilhe suas fotos na tela grande',
    message: '<p>Conecte uma <b>televisão</b> à sua cabine, e cada foto nova aparece nela.</p>',
    creation_date: '2026-09-01T09:00:00Z',
  },
  {
    lang: 'en',
    title: 'Before the season starts',
    message: `
      <h1>Everything ready?</h1>
      <h2>Three things to check</h2>
      <ul><li>The camera</li><li>The <u>printer</u></li><li>The light</li></ul>`,
    creation_date: '2026-04-12T14:30:00Z',
  },
  {
    lang: 'en',
    title: 'What a message may not do',
    message: `
      <p>It brings a script, a frame, a form and a link that is none. You see only its texts.</p>
      <script>document.body.remove()</script>
      <img src="x" onerror="document.body.remove()">
      <iframe src="${WEBSITE_URL}"></iframe>
      <form action="${WEBSITE_URL}"><input name="passcode"></form>
      <p onclick="document.body.remove()"><a href="javascript:document.body.remove()">This is no link.</a></p>`,
    creation_date: '2026-03-02T08:05:00Z',
  },
]
