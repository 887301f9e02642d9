import { Run } from '../core/clock.ts'
import { signIn } from '../gallery/drives/googleAccount.ts'
import { cloud } from './cloud.ts'

/** Signs in to Google Drive as an operator who has the phone at hand. */
export const signInToGoogle = (decision: 'allow' | 'refuse' = 'allow') =>
  signIn(new Run(), ({ text }) => cloud.answerGoogle(text, decision))
