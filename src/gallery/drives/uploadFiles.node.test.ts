import { beforeEach, expect, test } from 'vitest'
import { setDate, setSpeed } from '../../core/clock.ts'
import { defaultPreferences, readPreferences, setPreferences } from '../../core/preferences.ts'
import { externalFiles, makeFolder, remove, write } from '../../platform/files.ts'
import { forgetResult, noteResult } from '../../queue/results.ts'
import { cloud } from '../../test/cloud.ts'
import type { DriveName } from './drives.ts'
import type { FileKind } from './eventFiles.ts'
import { type UploadProgress, uploadFiles } from './uploadFiles.ts'

const name = (session: number, type = 'photo-6x4.jpg') => `${session}-20261224-20150${session}.000-${type}`
const gallery = `${externalFiles}/gallery`
const originals = `${externalFiles}/originals`

const progress: UploadProgress[] = []
const upload = (drive: DriveName, kind: FileKind = 'rendered', signal = new AbortController().signal) =>
  uploadFiles({ drive, kind }, signal, (next) => progress.push(next))
