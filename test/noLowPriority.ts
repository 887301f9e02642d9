// For tests that wait for what the local services do when the machine has nothing else to do: a busy one would never get to
// it. Here it takes turns with all the rest.
import { syncBuiltinESMExports } from 'node:module'
import os from 'node:os'

Object.assign(os, { setPriority() {} })
syncBuiltinESMExports()
