import { controlCloud } from '../../cloud/client.ts'
import { config } from '../platform/config.ts'

/** The local services of this test file: what they were sent, and how they are to fail. */
export const cloud = controlCloud(new URL(config.PROBE_URL).origin)
