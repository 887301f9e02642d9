import { execFile } from 'node:child_process'

/** What a program of the system says; undefined when it fails, isn't there, or takes longer than 10 seconds. */
export const runProgram = (program: string, args: string[]) =>
  new Promise<string | undefined>((resolve) =>
    execFile(program, args, { timeout: 10_000 }, (error, output) => resolve(error ? undefined : output.trim())),
  )
