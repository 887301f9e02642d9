export const VideoClips = () => null
