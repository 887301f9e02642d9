// The animations that belong to the booth itself, as sources for the player. `assets/lotties/README.md` tells how they
// are made. Which device gets which: tablets the tablet's, all others the phone's, and lying screens the wide one.
import { assetPath } from '../../platform/files.ts'

/** Frames 0 to 300 count from 10 down to 1, a second and 30 frames each. */
export const CountdownAnimation = assetPath('lotties/CountdownAnimation.json')
export const MoveToBeginTabletAnimation = assetPath('lotties/MoveToBeginTabletAnimation.json')
export const MoveToBeginPhoneAnimation = assetPath('lotties/MoveToBeginPhoneAnimation.json')
export const MoveToBeginWideAnimation = assetPath('lotties/MoveToBeginWideAnimation.json')
/** Shows nothing at its first frame. */
export const JukeboxBackgroundAnimation = assetPath('lotties/JukeboxBackgroundAnimation.json')
export const JukeboxIntroAnimation = assetPath('lotties/JukeboxIntroAnimation.json')
/** Points at the camera above the screen, from the top fifth of a tall canvas. */
export const ExperienceArrowAnimation = assetPath('lotties/ExperienceArrowAnimation.json')
export const ThankYouTabletAnimation = assetPath('lotties/ThankYouTabletAnimation.json')
export const ThankYouPhoneAnimation = assetPath('lotties/ThankYouPhoneAnimation.json')
export const ThankYouWideAnimation = assetPath('lotties/ThankYouWideAnimation.json')

/** The still pictures of the same screens: the sign at the start gate, the song picker. */
export const qrSignPicture = assetPath('lotties/qr_trigger.png')
export const jukeboxPicture = assetPath('lotties/jukebox.svg')
