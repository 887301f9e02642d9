/** Where else an event can be found, in the order of the page. */
export const networks = {
  web: { title: 'Website', icon: 'globe' },
  whatsapp: { title: 'WhatsApp', icon: 'message-circle' },
  facebook: { title: 'Facebook', icon: 'facebook' },
  instagram: { title: 'Instagram', icon: 'instagram' },
  twitter: { title: 'Twitter', icon: 'twitter' },
  tiktok: { title: 'TikTok', icon: 'tiktok' },
  linkedin: { title: 'LinkedIn', icon: 'linkedin' },
  youtube: { title: 'YouTube', icon: 'youtube' },
} as const

export type Network = keyof typeof networks

/** "example.com/us", with or without a port: no other scheme, no account, no number. */
const bareAddress = /^[^\s/?#@:]+\.\p{L}[^\s/?#@:]*(:\d+)?([/?#]|$)/u
const phoneNumber = /^[+\d][\d\s().\-/]{5,}$/

/** The web address that an operator has typed; undefined for anything else, such as a script. */
export function readAddress(text: string, network: Network) {
  if (network === 'whatsapp' && phoneNumber.test(text)) {
    // The zero in "+44 (0)20" is only for calls within the country.
    const digits = text.replace('(0)', '').replace(/\D/g, '').replace(/^00/, '')
    return `https://wa.me/${digits}`
  }
  const isWhole = /^https?:\/\//i.test(text)
  if (!isWhole && !bareAddress.test(text)) return undefined
  const address = isWhole ? text : `https://${text}`
  return URL.canParse(address) ? new URL(address).href : undefined
}
