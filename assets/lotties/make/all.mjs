// Writes the booth's own animations: node assets/lotties/make/all.mjs [part of a path below assets/]
import { experienceArrow } from './arrow.mjs'
import { builtInCountdown } from './countdown.mjs'
import { jukeboxBackground, jukeboxIntro } from './jukebox.mjs'
import { save } from './kit.mjs'
import { moveToBeginPhone, moveToBeginTablet, moveToBeginWide } from './move-to-begin.mjs'
import { television } from './television/documents.mjs'
import { thankYouPhone, thankYouTablet, thankYouWide } from './thank-you.mjs'

/**
 * The keys are paths below assets/, the values functions that build a document, so listing one
 * here costs nothing until it is chosen. Names from television replace equal ones above.
 */
const documents = {
  'lotties/CountdownAnimation': builtInCountdown,
  'lotties/MoveToBeginTabletAnimation': moveToBeginTablet,
  'lotties/MoveToBeginPhoneAnimation': moveToBeginPhone,
  'lotties/MoveToBeginWideAnimation': moveToBeginWide,
  'lotties/JukeboxBackgroundAnimation': jukeboxBackground,
  'lotties/JukeboxIntroAnimation': jukeboxIntro,
  'lotties/ExperienceArrowAnimation': experienceArrow,
  'lotties/ThankYouTabletAnimation': thankYouTablet,
  'lotties/ThankYouPhoneAnimation': thankYouPhone,
  'lotties/ThankYouWideAnimation': thankYouWide,
  ...television,
}

for (const [name, make] of Object.entries(documents)) {
  // Without an argument the empty text is part of every name, so all are written. The test comes
  // before make, so other documents are not built. Await also accepts the makers that return a
  // plain object.
  if (name.includes(process.argv[2] ?? '')) save(name, await make())
}
