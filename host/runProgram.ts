import { type ExecFileOptions, execFile } from 'node:child_process'

/**
 * What a program of the system says; undefined when it fails, isn't there, or takes longer than 10 seconds. Why stays
 * untold: the reason would repeat the arguments, and one may be a password.
 */
export const runProgram = (program: string, args: string[], options: ExecFileOptions = {}) =>
  new Promise<string | undefined>((resolve) =>
    execFile(program, args, { timeout: 10_000, killSignal: 'SIGKILL', ...options, encoding: 'utf8' }, (error, output) =>
      resolve(error ? undefined : output.replace(/\n$/, '')),
    ),
  )

/** For programs whose words count: they translate them, and without any language they spell names wrong. */
export const inEnglish = () => ({ ...process.env, LC_ALL: 'C.UTF-8', LANGUAGE: '' })
