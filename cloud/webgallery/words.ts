const words = {
  en: {
    language: 'en',
    picture: 'Your picture',
    save: 'Save to my phone',
    all: 'See all pictures',
    none: 'The first pictures will be here soon',
    soon: 'Your picture is on its way',
    wait: 'It appears here by itself.',
    missing: { title: 'There is no such gallery', text: 'Please open the link from your message again.' },
  },
  es: {
    language: 'es',
    picture: 'Tu foto',
    save: 'Guardar en mi teléfono',
    all: 'Ver todas las fotos',
    none: 'Las primeras fotos llegarán pronto',
    soon: 'Tu foto está en camino',
    wait: 'Aparecerá aquí por sí sola.',
    missing: { title: 'Esta galería no existe', text: 'Abre de nuevo el enlace de tu mensaje.' },
  },
  pt: {
    language: 'pt',
    picture: 'A sua foto',
    save: 'Guardar no meu telemóvel',
    all: 'Ver todas as fotos',
    none: 'As primeiras fotos chegam em breve',
    soon: 'A sua foto está a caminho',
    wait: 'Aparecerá aqui por si só.',
    missing: { title: 'Esta galeria não existe', text: 'Abra novamente a ligação da sua mensagem.' },
  },
}

export type Words = (typeof words)['en']

/** In the language that the guest's phone prefers. */
export function wordsFor(request: Request): Words {
  const wanted = request.headers.get('accept-language')?.match(/\b(en|es|pt)\b/)?.[0] ?? 'en'
  return words[wanted as keyof typeof words]
}
