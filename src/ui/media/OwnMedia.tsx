import { useEffect, useEffectEvent, useState } from 'react'
import { drawFile } from '../../core/media/ownFiles.ts'
import type { OwnFiles } from '../../core/records.ts'
import { Media } from './Media.tsx'

type Props = Omit<Parameters<typeof Media>[0], 'address'> & {
  /** As the operator has set it. Of several files one is drawn. */
  files: OwnFiles | undefined
  /** Plays as long as there are none. */
  instead?: string
}

/** Shows or plays what an operator has uploaded for a screen. Each time it appears, it chooses anew. */
export function OwnMedia({ files, instead = '', ...media }: Props) {
  const [address] = useState(() => drawFile(files) ?? instead)
  const end = useEffectEvent(() => media.onEnd?.())
  useEffect(() => {
    // What isn't there has ended.
    if (!address) end()
  }, [address])
  return address && <Media {...media} address={address} />
}
