// The pack of application themes, made when it is asked for. The pictures of its headers lie in themes/: see README.md in assets/packs.
import { inFolder } from '../inFolder.mjs'
import { button, count, mainGround, processing, thanks, thanksGround, touchToStart } from '../themes/documents.mjs'
import { looks } from '../themes/looks.mjs'

const words = {
  en: { start: 'Touch to start', thanks: 'Thank you!', photo: 'Photo', ai: 'AI photo', print: 'Print' },
  es: { start: 'Toca para empezar', thanks: '¡Gracias!', photo: 'Foto', ai: 'Foto IA', print: 'Imprimir' },
  pt: { start: 'Toque para começar', thanks: 'Obrigado!', photo: 'Foto', ai: 'Foto IA', print: 'Imprimir' },
  fr: { start: 'Touchez pour commencer', thanks: 'Merci !', photo: 'Photo', ai: 'Photo IA', print: 'Imprimer' },
  nl: { start: 'Tik om te beginnen', thanks: 'Bedankt!', photo: 'Foto', ai: 'AI-foto', print: 'Printen' },
}

/** Every file of the pack, with its path in the archive. */
export default function files() {
  return Object.entries(looks).flatMap(([theme, look]) => inFolder(theme, animations(look)))
}

function animations(look) {
  const found = {
    'Session/video': button(look, 'video', 'Video'),
    'Session/boomerang': button(look, 'boomerang', 'Boomerang'),
    'Session/slomo': button(look, 'slomo', 'Slomo'),
    'Sharing/airdrop': button(look, 'airdrop'),
    'Sharing/email': button(look, 'email', 'Email'),
    'Sharing/general': button(look, 'general'),
    'Sharing/sms': button(look, 'sms', 'SMS'),
    'Sharing/whatsapp': button(look, 'whatsapp', 'WhatsApp'),
  }
  for (const [language, own] of Object.entries(words)) {
    found[`Session/photo_${language}`] = button(look, 'photo', own.photo)
    found[`Session/ai_${language}`] = button(look, 'ai', own.ai)
    found[`Session/gif_${language}`] = button(look, 'gif', 'GIF')
    found[`Sharing/print_${language}`] = button(look, 'print', own.print)
    found[`Sharing/qr_${language}`] = button(look, 'qr', 'QR')
  }
  for (const [orientation, landscape] of [
    ['portrait', false],
    ['landscape', true],
  ]) {
    found[`Backgrounds/main_${orientation}`] = mainGround(look, landscape)
    found[`Backgrounds/thanks_${orientation}`] = thanksGround(look, landscape)
    found[`Countdown/countdown_${orientation}`] = count(look, landscape)
    found[`Extras/processing_${orientation}`] = processing(look, landscape)
    for (const [language, own] of Object.entries(words)) {
      found[`Thanks/thanks_${orientation}_${language}`] = thanks(look, landscape, own.thanks)
      found[`Extras/touchtostart_${orientation}_${language}`] = touchToStart(look, landscape, own.start)
    }
  }
  return found
}
