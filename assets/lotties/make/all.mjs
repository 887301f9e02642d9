// Writes the booth's own animations: node assets/lotties/make/all.mjs [part of a name]
import { experienceArrow } from './arrow.mjs'
import { builtInCountdown } from './countdown.mjs'
import { jukeboxBackground, jukeboxIntro } from './jukebox.mjs'
import { save } from './kit.mjs'
import { moveToBeginPhone, moveToBeginTablet, moveToBeginWide } from './move-to-begin.mjs'
import { thankYouPhone, thankYouTablet, thankYouWide } from './thank-you.mjs'

const documents = {
  CountdownAnimation: builtInCountdown,
  MoveToBeginTabletAnimation: moveToBeginTablet,
  MoveToBeginPhoneAnimation: moveToBeginPhone,
  MoveToBeginWideAnimation: moveToBeginWide,
  JukeboxBackgroundAnimation: jukeboxBackground,
  JukeboxIntroAnimation: jukeboxIntro,
  ExperienceArrowAnimation: experienceArrow,
  ThankYouTabletAnimation: thankYouTablet,
  ThankYouPhoneAnimation: thankYouPhone,
  ThankYouWideAnimation: thankYouWide,
}

for (const [name, make] of Object.entries(documents)) {
  if (name.includes(process.argv[2] ?? '')) save(name, await make())
}
