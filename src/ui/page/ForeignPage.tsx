import { useTouchesInFrame } from '../touch/useIdle.ts'

type Props = { address: string; title?: string; allow: 'forms' | 'pointer-lock'; onLoad?: () => void }

/**
 * Somebody else's web page in a frame. It may do what it likes, but only in here. On this machine it would be sent the
 * booth's own cookie, since cookies know no ports.
 */
export function ForeignPage({ address, title, allow, onLoad }: Props) {
  useTouchesInFrame()
  return (
    <iframe
      src={address}
      title={title}
      onLoad={onLoad}
      sandbox={`allow-scripts allow-same-origin allow-${allow}`}
      {...{ credentialless: true }}
    />
  )
}
