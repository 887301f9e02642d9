export function Slideshow() {
  return null
}
