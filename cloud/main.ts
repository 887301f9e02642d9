import { env } from 'node:process'
import { startCloud } from './server.ts'

const { PORT, DATA } = env
if (!PORT || !DATA) throw new Error('the local services are started by `npm start`')

// The parent is gone, however it ended.
process.on('disconnect', () => process.exit())
await startCloud({ port: Number(PORT), data: DATA })
