import type { Routes } from './service.ts'

/** The first route that fits, with the parts of the path that it names. */
export function findRoute(routes: Routes, method: string, path: string) {
  for (const [route, answer] of Object.entries(routes)) {
    const [, wanted, pattern = ''] = /^(?:([A-Z]+) )?(.*)$/.exec(route) ?? []
    if (wanted && wanted !== method && !(wanted === 'GET' && method === 'HEAD')) continue
    const params = fit(pattern, path)
    if (params) return { answer, params }
  }
  return undefined
}

/** Undefined when the path is another one, or holds a broken escape. */
function fit(pattern: string, path: string) {
  const rest = pattern.endsWith('*')
  const names = pattern.split('/')
  const parts = path.split('/')
  if (rest ? parts.length < names.length : parts.length !== names.length) return undefined
  const params: Record<string, string> = {}
  try {
    for (const [position, name] of names.entries()) {
      const part = parts[position] ?? ''
      if (name === '*') params['*'] = decodeURIComponent(parts.slice(position).join('/'))
      else if (name.startsWith(':') && part) params[name.slice(1)] = decodeURIComponent(part)
      else if (name !== part) return undefined
    }
  } catch {
    return undefined
  }
  return params
}
