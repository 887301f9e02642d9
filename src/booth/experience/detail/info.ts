// What an experience says of itself, and what its session needs of that.
import { KalvionSessionType } from '../../../core/enums.ts'
import { readPreferences } from '../../../core/preferences.ts'
import type { ExperienceItem, ExperienceSessionData, ExperienceTexts } from '../../../core/records.ts'
import { parseRecord } from '../../../core/values/json.ts'
import { getCurrentLanguage } from '../../../i18n/language.ts'
import { read } from '../../../platform/files.ts'
import { canProcess } from '../../../processing/start.ts'
import { type Badge, folderOfExperience } from '../paths.ts'

/** The file info.json in the folder of an experience or a game. It was downloaded: any of it may be missing. */
export interface ExperienceInfo {
  title: string
  description?: ExperienceTexts
  buttons?: Partial<Record<Badge, boolean>>
  session?: ExperienceSessionData
}

/** In the order in which they stand. */
const badges: readonly Badge[] = ['gaming', 'single', 'multi', 'photo', 'video']
export const getBadges = ({ buttons }: ExperienceInfo) => badges.filter((badge) => buttons?.[badge])

/** Experiences speak three languages. Whoever reads another one gets English. */
export function inLanguage(texts: Partial<ExperienceTexts> | undefined) {
  const language = getCurrentLanguage()
  return ((language === 'es' || language === 'pt') && texts?.[language]) || texts?.en || ''
}

export async function readExperience(address: ExperienceItem['info']) {
  const info = parseRecord<ExperienceInfo>(await read(address))
  return { info, record: info && makeRecord(info, readPreferences().experienceSessionShowOutline) }
}

/** What is in the experience's folder where its record says so, and the field that gets the path. */
const files = [
  ['animatedOverlay', 'animatedOverlayPath', 'animated_overlay.mp4'],
  ['animatedOverlay2', 'animatedOverlay2Path', 'animated_overlay2.mp4'],
  ['backgroundMusic', 'backgroundMusicPath', 'bgmusic.mp3'],
  ['stillOverlay', 'stillOverlayPath', 'still_overlay.png'],
  ['showChoice', 'choiceBackground', 'scenes/choices_background.png'],
] as const

/** The record that the session and all that follows it read. */
export function makeRecord(
  { title, buttons, session }: ExperienceInfo,
  showsOutline: boolean,
): ExperienceSessionData | undefined {
  if (!session) return undefined
  const folder = folderOfExperience(title)
  const record = { ...session }
  for (const [wanted, path, file] of files) if (session[wanted]) record[path] = `file://${folder}/${file}`
  if (session.showSessionOverlayAnimated) {
    record.showSessionOverlay = true
    record.sessionOverlayPath = `${folder}/session_overlay.json`
  } else if (session.showSessionOverlay) {
    record.sessionOverlayPath = `file://${folder}/session_overlay.png`
  }
  if (showsOutline && buttons?.single && !buttons.multi) record.outline = 'single'
  return record
}

export const getSessionType = ({ type }: ExperienceSessionData): KalvionSessionType =>
  type === 'gif' ? KalvionSessionType.animatedVideoGif : type

/** Whether the record leads to a result. Nobody is asked to touch what does nothing. */
export const canStart = (record: ExperienceSessionData) =>
  typeof record.key === 'string' &&
  canProcess(getSessionType(record)) &&
  record.template?.width > 0 &&
  record.template.height > 0 &&
  Array.isArray(record.template.photos) &&
  (!record.showChoice || !!record.choices?.options?.length)
