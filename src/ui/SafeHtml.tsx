import DOMPurify from 'dompurify'
import { type ReactNode, useState } from 'react'
import { fileAddress } from '../platform/files.ts'
import { canOpen, open } from '../platform/internet/links.ts'
import css from './SafeHtml.module.css'
import { useTapGuard } from './touch/useTapGuard.ts'

const allowed = {
  ALLOWED_TAGS: [
    ...['h1', 'h2', 'h3', 'h4', 'h5', 'h6', 'p', 'div', 'blockquote', 'ul', 'ol', 'li', 'br', 'hr'],
    ...['span', 'strong', 'b', 'em', 'i', 'u', 's', 'small', 'sub', 'sup', 'a', 'img'],
  ],
  ALLOWED_ATTR: ['href', 'src', 'alt'],
  ALLOWED_URI_REGEXP: /^(https?|mailto|tel):/i,
  /** Its document neither runs nor loads anything. */
  RETURN_DOM_FRAGMENT: true as const,
}

/** HTML from outside: its texts, its pictures from the web, and links, which open beside the booth's own page. */
export const SafeHtml = ({ html }: { html: string }) => (
  <div className={css.text}>{drawInside(DOMPurify.sanitize(html, allowed))}</div>
)

const drawInside = (node: Node | null) => (node?.hasChildNodes() ? Array.from(node.childNodes, draw) : undefined)

/** The page gets no attribute but those written here. */
function draw(node: Node, key: number): ReactNode {
  if (!(node instanceof Element)) return node.textContent
  const Tag = node.localName as 'p'
  const inside = drawInside(node)
  if (node instanceof HTMLImageElement) return <Picture key={key} address={node.src} name={node.alt} />
  if (!node.hasAttribute('href')) return <Tag key={key}>{inside}</Tag>
  return (
    <Link key={key} address={(node as HTMLAnchorElement).href}>
      {inside}
    </Link>
  )
}

/** One that can't be had leaves its name. The sanitiser would let it bring its own data. */
function Picture({ address, name }: { address: string; name: string }) {
  const [missing, setMissing] = useState<string>()
  if (address === missing || !/^https?:/.test(address)) return name
  return <img src={fileAddress(address)} alt={name} onError={() => setMissing(address)} />
}

function Link({ address, children }: { address: string; children: ReactNode }) {
  const guard = useTapGuard(1000)
  const follow = () => guard(async () => (await canOpen(address)) && open(address))
  return (
    // biome-ignore lint/a11y/useSemanticElements: A long touch on an <a> offers to open it in place of the booth.
    <span
      role="link"
      tabIndex={0}
      className={css.link}
      onClick={follow}
      onKeyDown={({ key }) => key === 'Enter' && follow()}
    >
      {children}
    </span>
  )
}
