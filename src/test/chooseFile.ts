import { vi } from 'vitest'

/** The system's window for files can't be reached from a test: from now on it chooses these files at once. */
export const chooseFile = (...files: File[]) =>
  vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(function (this: HTMLInputElement) {
    const chosen = new DataTransfer()
    for (const file of files) chosen.items.add(file)
    this.files = chosen.files
    this.dispatchEvent(new Event('change'))
  })
