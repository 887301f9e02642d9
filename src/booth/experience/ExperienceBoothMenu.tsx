import { type ReactNode, useEffect } from 'react'
import { notBuilt } from '../../platform/notBuilt.ts'

/** The experience booth's own home. As long as there is none, guests have the ordinary one. */
export function ExperienceBoothMenu({ ordinary }: { ordinary: ReactNode }) {
  useEffect(() => notBuilt('ExperienceBoothMenu'), [])
  return ordinary
}
