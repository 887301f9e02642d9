// Reads QR codes and EAN-13 barcodes in pictures.
import { notBuilt } from './notBuilt.ts'

export type Barcode = { type: 'qr' | 'ean-13'; value: string }

/** The codes in a picture file; none when it can't be read. */
export async function readCodesInFile(_path: string): Promise<readonly Barcode[]> {
  notBuilt('readCodesInFile')
  return []
}
