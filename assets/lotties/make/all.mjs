// Writes the booth's own animations: node assets/lotties/make/all.mjs [part of a name]
import { experienceArrow } from './arrow.mjs'
import { builtInCountdown } from './countdown.mjs'
import { jukeboxBackground, jukeboxIntro } from './jukebox.mjs'
import { save } from './kit.mjs'
import { moveToBeginPhone, moveToBeginTablet } from './move-to-begin.mjs'
import { thankYouPhone, thankYouTablet } from './thank-you.mjs'

const documents = {
  CountdownAnimation: builtInCountdown,
  MoveToBeginTabletAnimation: moveToBeginTablet,
  MoveToBeginPhoneAnimation: moveToBeginPhone,
  JukeboxBackgroundAnimation: jukeboxBackground,
  JukeboxIntroAnimation: jukeboxIntro,
  ExperienceArrowAnimation: experienceArrow,
  ThankYouTabletAnimation: thankYouTablet,
  ThankYouPhoneAnimation: thankYouPhone,
}

for (const [name, make] of Object.entries(documents)) {
  if (name.includes(process.argv[2] ?? '')) save(name, await make())
}
