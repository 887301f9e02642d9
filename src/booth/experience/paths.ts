// Where an experience has what its session shows. None of these functions looks whether the file exists.
import { getThemeName, safeName } from '../../core/values/texts.ts'
import { externalFiles } from '../../platform/files.ts'

export const experienceFolder = `${externalFiles}/experiencebooth`

/** An experience's own folder, by its title. */
export const folderOfExperience = (title: string) => `${experienceFolder}/experiences/${safeName(title)}`
const home = (key: string) => folderOfExperience(getThemeName(key))
const theme = (key: string, path: string) => `${home(key)}/theme/${path}`

export const readyOfExperience = (key: string) => theme(key, 'Are You Ready/areyouready.json')
export const countdownOfExperience = (key: string) => theme(key, 'Countdown/countdown.json')
export const processingOfExperience = (key: string) => theme(key, 'Processing Media/processingmedia.json')
export const thanksOfExperience = (key: string) => theme(key, 'Thanks/thanks.json')
export const sharingBackgroundOfExperience = (key: string) => theme(key, 'Sharing/bg.png')

/** The folder of the pictures that guests step into. Where they choose, each choice has its own. */
export const scenes = (key: string, choice?: string) => `${home(key)}/scenes${choice ? `/${safeName(choice)}` : ''}`

/** What guests sing to. Other experiences bring only words. */
export const karaokeSong = (key: string) => (key === 'a_christmas_carol' ? `${home(key)}/bgmusic.mp3` : undefined)

/** What an experience is for, as its page shows it. */
export type Badge = 'gaming' | 'single' | 'multi' | 'photo' | 'video'

/** Pictures and sounds that all experiences share. */
export const experienceButton = (name: `btn_${Badge}` | 'sharing_discard' | 'sharing_done') =>
  `${experienceFolder}/buttons/${name}.png`
export const experienceSound = (name: 'scroll' | 'enter_detail' | 'exit_detail') =>
  `${experienceFolder}/sounds/${name}.mp3`
