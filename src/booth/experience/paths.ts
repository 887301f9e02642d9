// Where an experience has what its session shows. None of these functions looks whether the file exists.
import { getThemeName, safeName } from '../../core/texts.ts'
import { externalFiles } from '../../platform/files.ts'

const theme = (key: string, path: string) =>
  `${externalFiles}/experiencebooth/experiences/${safeName(getThemeName(key))}/theme/${path}.json`

export const countdownOfExperience = (key: string) => theme(key, 'Countdown/countdown')
export const processingOfExperience = (key: string) => theme(key, 'Processing Media/processingmedia')
export const thanksOfExperience = (key: string) => theme(key, 'Thanks/thanks')
