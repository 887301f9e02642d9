import { createHmac } from 'node:crypto'

type Kind = 'session' | 'access' | 'refresh'

/** Texts that say whose they are. Only who knows the secret can make them, so none has to be kept. */
export function createTokens(secret: string) {
  const sign = (content: string) => createHmac('sha256', secret).update(content).digest('base64url')
  return {
    issue(kind: Kind, account: string, seconds: number) {
      const content = Buffer.from(JSON.stringify([kind, account, Date.now() + 1000 * seconds])).toString('base64url')
      return `${content}.${sign(content)}`
    },

    /** The account, unless the token is none of this kind or its time is over. */
    read(wanted: Kind, token = '') {
      const [content = '', signature] = token.split('.')
      if (signature !== sign(content)) return undefined
      const [kind, account, end] = JSON.parse(Buffer.from(content, 'base64url').toString()) as [Kind, string, number]
      return kind === wanted && end > Date.now() ? account : undefined
    },
  }
}
