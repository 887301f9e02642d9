/** What the backend tells operators, in all languages, the newest first. */
export const news = [
  {
    lang: 'en',
    title: 'Share your photos on the big screen',
    message: '<p>Connect a <b>television</b> to your booth, and every new photo appears on it.</p>',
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
    message: '<h2>Three things to check</h2><ul><li>The camera</li><li>The printer</li><li>The light</li></ul>',
    creation_date: '2026-04-12T14:30:00Z',
  },
]
