import { type ReactNode, useEffect } from 'react'
import { usePreference } from '../core/preferences.ts'
import { notBuilt } from '../platform/notBuilt.ts'

type Props = { mosaicOnly?: boolean; enableAttractScreen?: boolean; children?: ReactNode }

/** What the television beside the booth shows. With `mosaicOnly` just the mosaic, or nothing while that is off. */
export function ExternalScreen({ mosaicOnly }: Props) {
  const external = usePreference('externalScreen')
  const mosaic = usePreference('tvFunctionsMosaic')
  const wanted = !mosaicOnly || external || mosaic
  useEffect(() => {
    if (wanted) notBuilt('ExternalScreen')
  }, [wanted])
  return null
}
