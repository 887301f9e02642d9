/*
 * The wedding with French texts. Its language counts whenever the event is described without
 * another one, so translated defaults come from the French table, or else from the English one.
 */
import type { Event } from '../event.ts'
import wedding from './wedding.ts'

export default {
  ...wedding,
  about: 'In French, and guests have to give their consent.',
  id: 300104,
  accessKey: 'a1b2c3d4-0104-4000-8000-000000300104',
  settings: {
    ...wedding.settings,
    event_name: 'Le mariage d’Emma et Noah',
    language: 'fr',
    country: 'FR',
    webgallery_branding_name: 'Emma et Noah',
    sharing_methods_email_subject: 'Votre photo de notre mariage',
    sharing_method_email_body: 'Merci d’avoir fêté avec nous ! Voici votre photo :',
  },
} satisfies Event
