import { useMemo } from 'react'
import { usePreview } from '../ui/picker/usePreview.ts'

type Props = {
  /** Of the AI service or of a file, which may be as large as an operator's camera makes it. */
  address: string
  /** In points: what the longer side needs, since pictures have other shapes than tiles and lose their edges. */
  longest: number
}

/** A picture among many to choose from. It is drawn from a small copy. */
export function Picture({ address, longest }: Props) {
  const file = useMemo(
    // Whatever its address looks like, it is a picture.
    () => ({ path: address, name: 'picture.jpg', modified: 0, longest: Math.ceil(longest * devicePixelRatio) }),
    [address, longest],
  )
  const copy = usePreview(file)
  return copy && <img src={copy} alt="" decoding="async" />
}
