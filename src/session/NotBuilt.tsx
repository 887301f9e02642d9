import { useEffect } from 'react'
import { notBuilt } from '../platform/notBuilt.ts'
import type { PageProps } from './stagePages.tsx'

/** A stage that isn't there yet lets nobody through: the guest reads that it did not work, and is back. */
export function NotBuilt({ session, state: { stage } }: PageProps) {
  useEffect(() => {
    notBuilt(`Session stage ${stage}`)
    session.fail(`${stage} is missing`)
  }, [session, stage])
  return null
}
