import { notBuilt } from '../../platform/notBuilt.ts'

/** Answers whether the camera did it. */
export async function deleteLastMedia() {
  notBuilt('deleteLastMedia')
  return false
}
