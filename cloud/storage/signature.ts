import { createHash, createHmac, timingSafeEqual } from 'node:crypto'

type Key = { id: string; secret: string }

/** Why a request's signature (AWS Signature Version 4, in its header) doesn't hold; undefined when it does. */
export function findSignatureFault(request: Request, key: Key, now = Date.now()) {
  const header = request.headers.get('authorization') ?? ''
  const [, id, day, region, signedNames = '', signature = ''] =
    /^AWS4-HMAC-SHA256 Credential=([^/]+)\/(\d{8})\/([^/]+)\/s3\/aws4_request, ?SignedHeaders=([^,]+), ?Signature=([\da-f]{64})$/.exec(
      header,
    ) ?? []
  if (!id || !day || !region) return 'AccessDenied'
  if (id !== key.id) return 'InvalidAccessKeyId'
  const time = request.headers.get('x-amz-date') ?? ''
  const parts = /^(\d{4})(\d\d)(\d\d)T(\d\d)(\d\d)(\d\d)Z$/.exec(time)?.slice(1).map(Number)
  const [year = 0, month = 0, ...rest] = parts ?? []
  if (!(Math.abs(Date.UTC(year, month - 1, ...rest) - now) < 15 * 60_000)) return 'RequestTimeTooSkewed'

  const { pathname, searchParams, host } = new URL(request.url)
  const names = signedNames.split(';')
  if (!names.includes('host') || !names.includes('x-amz-date')) return 'AccessDenied'
  const canonical = [
    request.method,
    pathname.split('/').map(decodeURIComponent).map(encode).join('/'),
    [...searchParams]
      .map(([name, value]) => `${encode(name)}=${encode(value)}`)
      .sort()
      .join('&'),
    ...names.map(
      (name) => `${name}:${name === 'host' ? host : request.headers.get(name)?.trim().replace(/\s+/g, ' ')}`,
    ),
    '',
    signedNames,
    request.headers.get('x-amz-content-sha256'),
  ].join('\n')
  const scope = `${day}/${region}/s3/aws4_request`
  const text = ['AWS4-HMAC-SHA256', time, scope, createHash('sha256').update(canonical).digest('hex')].join('\n')
  const signingKey = [day, region, 's3', 'aws4_request'].reduce<string | Buffer>(sign, `AWS4${key.secret}`)
  return timingSafeEqual(sign(signingKey, text), Buffer.from(signature, 'hex')) ? undefined : 'SignatureDoesNotMatch'
}

const sign = (key: string | Buffer, text: string) => createHmac('sha256', key).update(text).digest()

const encode = (text: string) =>
  encodeURIComponent(text).replace(/[!'()*]/g, (character) => `%${character.charCodeAt(0).toString(16).toUpperCase()}`)
