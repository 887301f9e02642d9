/*
 * Gives the shared booth page the mirror booth's description and adds no rows, edits or sheets of
 * its own.
 */
import type { PageProps } from '../../settings/registry.ts'
import { BoothSettings } from './BoothSettings.tsx'
import { mirrorBooth } from './booths.ts'

export const MirrorBooth = (props: PageProps) => <BoothSettings {...props} booth={mirrorBooth} />
