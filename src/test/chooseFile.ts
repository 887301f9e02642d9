import { vi } from 'vitest'

/** The system's window for files can't be reached from a test: from now on it chooses this file at once. */
export const chooseFile = (file: File) =>
  vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(function (this: HTMLInputElement) {
    const chosen = new DataTransfer()
    chosen.items.add(file)
    this.files = chosen.files
    this.dispatchEvent(new Event('change'))
  })
