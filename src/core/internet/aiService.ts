// The service that makes AI pictures.
import { notBuilt } from '../../platform/notBuilt.ts'
import type { AIScene } from '../records.ts'

/** What a scene does with guests. */
export const AICategory = {
  /** Gives their faces to the people in a picture. */
  FACESWAP: 'faceswap',
  GENERATIVE: 'generative',
  WORLDSWAP: 'worldswap',
  CARTOON: 'cartoon',
  /** An event's own filter. */
  CUSTOM: 'custom',
  BACKGROUND: 'background',
  CLOTHES: 'clothes',
  COMPOSITION: 'comp',
} as const

/** The service's scenes, or why they can't be had. */
export async function getAITemplates(): Promise<{ templates?: AIScene[] } | string> {
  notBuilt('getAITemplates')
  return 'not built yet'
}
