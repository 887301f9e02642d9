import { type ComponentProps, type SyntheticEvent, useEffect, useImperativeHandle, useRef, useState } from 'react'
import { fileAddress } from '../../platform/files.ts'
import { copyFilm, findCopy } from './filmCopies.ts'
import { letGo } from './films.ts'

type Props = Omit<ComponentProps<'video'>, 'src' | 'onLoadedMetadata' | 'onError'> & {
  /** A stored path or a web address. */
  address: string
  /** Called when it can't be shown, or not yet: its copy plays by itself as soon as it is made. */
  onError: () => void
}

/** A film in the page, or its copy when the browser can't play it. */
export function FilmView({ address, onError, onLoadedData, ref, ...props }: Props) {
  const [copy, setCopy] = useState({ of: '', path: '' })
  const source = copy.of === address ? copy.path : address

  const film = useRef<HTMLVideoElement>(null)
  useImperativeHandle(ref, () => film.current as HTMLVideoElement, [source])
  useEffect(() => {
    const shown = film.current
    return () => {
      // One that stays in the page must still play.
      if (shown && !shown.isConnected) letGo(shown)
    }
  }, [source])

  async function replace({ currentTarget: film }: SyntheticEvent<HTMLVideoElement>) {
    const isHeard = !film.error
    if (isHeard) film.muted = true
    const found = await findCopy(address)
    if (!film.isConnected) return
    if (found && found !== source) return setCopy({ of: address, path: found })
    if (isHeard) setCopy({ of: address, path: '' })
    onError()
    const made = !found && (await copyFilm(address))
    if (made) setCopy({ of: address, path: made })
  }

  if (!source) return null
  return (
    <video
      {...props}
      key={source}
      ref={film}
      src={fileAddress(source)}
      playsInline
      // Of a film whose picture it doesn't know, the browser plays the sound.
      onLoadedMetadata={(event) => event.currentTarget.videoWidth || replace(event)}
      onLoadedData={(event) => event.currentTarget.videoWidth && onLoadedData?.(event)}
      onError={replace}
    />
  )
}
