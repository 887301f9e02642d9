import { useState } from 'react'
import { sleep } from '../../../core/clock.ts'
import { useAnswer } from '../../../core/hooks/useAnswer.ts'
import type { TemplateFormat } from '../records.ts'
import { downloadMirteloTemplates, getMirteloTemplates } from '../templates.ts'

/** A notice that goes sooner only flickers. */
const SHORTEST = 500

/** The looks of a format, once those that the backend has are here. Until then `percent` tells how far that is. */
export function useTemplates(format: TemplateFormat) {
  const [percent, setPercent] = useState(0)
  const templates = useAnswer(async (format) => {
    await Promise.all([downloadMirteloTemplates(format, setPercent), sleep(SHORTEST)])
    return getMirteloTemplates(format)
  }, format)
  return { templates, percent }
}
