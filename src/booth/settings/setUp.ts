// Switches a booth on and off, with the files that it needs. All of it goes on without the page that began it.
import { restoreOrientation } from '../../core/orientation.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { type Booth, experienceBooth, mirrorBooth } from './booths.ts'

export const chooseBooth = ({ field, fresh }: Booth, isOn: boolean) =>
  updatePreferences({ mirrorBoothEnabled: false, experienceBoothEnabled: false, ...fresh, [field]: isOn })

/** For want of its files, or of the operator's answer. */
export const switchOff = ({ field }: Booth) => updatePreferences({ [field]: false })

const isOn = ({ field }: Booth) => readPreferences()[field]

/** Whether a booth that is on has all of its files. */
export async function checkBooth(booth: Booth) {
  const isReady = await booth.isInstalled()
  if (isReady && isOn(booth)) {
    restoreOrientation()
    booth.refresh?.()
  }
  return isReady
}

const underWay = new Map<Booth, Promise<boolean>>()

export const isSettingUp = (booth: Booth) => underWay.has(booth)

/** Fetches the booth's files. Answers false when that failed, and the booth is off again. Runs once at a time. */
export function setUp(booth: Booth) {
  const running = underWay.get(booth) ?? install(booth).finally(() => underWay.delete(booth))
  underWay.set(booth, running)
  return running
}

/** After a start: the page before this one may have been closed in the middle. */
export async function finishSetUp() {
  const booth = [mirrorBooth, experienceBooth].find(isOn)
  if (booth && !(await booth.isInstalled())) await setUp(booth)
}

async function install(booth: Booth) {
  const isInstalled = await booth.install()
  // The operator has changed their mind meanwhile.
  if (!isOn(booth)) return true
  if (isInstalled) restoreOrientation()
  else switchOff(booth)
  return isInstalled
}
