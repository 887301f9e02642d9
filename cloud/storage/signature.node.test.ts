import { expect, test } from 'vitest'
import { findSignatureFault } from './signature.ts'

// The examples that the protocol's own description works out.
const key = { id: 'AKIAIOSFODNN7EXAMPLE', secret: 'wJalrXUtnFEMI/K7MDENG/bPxRfiCYEXAMPLEKEY' }
const noContent = 'e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855'
type Example = {
  method?: string
  path: string
  headers?: Record<string, string>
  content?: string
  signed: string
  signature: string
}
const examples: Example[] = [
  {
    path: '/test.txt',
    headers: { range: 'bytes=0-9' },
    signed: 'host;range;x-amz-content-sha256;x-amz-date',
    signature: 'f0e8bdb87c964420e857bd35b5d6ed310bd44f0170aba48dd91039c6036bdb41',
  },
  {
    method: 'PUT',
    path: '/test$file.text',
    headers: { date: 'Fri, 24 May 2013 00:00:00 GMT', 'x-amz-storage-class': 'REDUCED_REDUNDANCY' },
    content: '44ce7dd67c959e0d3524ffac1771dfbba87d2b6b4b4e99e42034a8b803f8b072',
    signed: 'date;host;x-amz-content-sha256;x-amz-date;x-amz-storage-class',
    signature: '98ad721746da40c64f1a55b78f14c238d841ea1380cd77a1b5971af0ece108bd',
  },
  {
    path: '/?max-keys=2&prefix=J',
    signed: 'host;x-amz-content-sha256;x-amz-date',
    signature: '34b48302e7b5fa45bde8084f4b7868a86f0a534bc59db6670ed5711ef69dc6f7',
  },
]

test.each(examples)('the signature of $path is known', ({ method, path, headers, content, signed, signature }) => {
  const read = (signature: string, time = '2013-05-24T00:05:00Z') => {
    const request = new Request(`https://examplebucket.s3.amazonaws.com${path}`, {
      method,
      headers: {
        ...headers,
        'x-amz-date': '20130524T000000Z',
        'x-amz-content-sha256': content ?? noContent,
        authorization: `AWS4-HMAC-SHA256 Credential=${key.id}/20130524/us-east-1/s3/aws4_request,SignedHeaders=${signed},Signature=${signature}`,
      },
    })
    return findSignatureFault(request, key, Date.parse(time))
  }
  expect(read(signature)).toBe(undefined)
  expect(read(signature.replace(/^./, '0'))).toBe('SignatureDoesNotMatch')
  expect(read(signature, '2013-05-24T00:30:00Z')).toBe('RequestTimeTooSkewed')
})
