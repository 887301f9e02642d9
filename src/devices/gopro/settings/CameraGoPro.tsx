/** What can be set of a GoPro. */
export const CameraGoPro = () => null
