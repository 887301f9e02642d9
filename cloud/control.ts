// The way in for people and tests: which services there are, what they were sent, and how they are to fail.
import type { Failure } from './failures.ts'
import { html, showPage } from './html.ts'
import { findRoute } from './routes.ts'
import type { OpenService } from './server.ts'
import type { Routes } from './service.ts'

/**
 * The list's form sends a choice by its position here. The current one is found by comparing JSON
 * texts, so even the order of keys in a failure counts.
 */
const choices: { label: string; failure: Failure }[] = [
  { label: 'answers', failure: {} },
  { label: 'answers after 5 seconds', failure: { delay: 5000 } },
  { label: 'refuses', failure: { status: 500 } },
  { label: 'keeps silent', failure: { silent: true } },
]

export function createControl(services: Map<string, OpenService>) {
  const find = (name = '') => {
    const service = services.get(name)
    // Nothing here catches this, so for an unknown name the handler's promise rejects.
    if (!service) throw new Error(`there is no service "${name}"`)
    return service
  }

  const routes: Routes = {
    'GET /': () => showPage('Local services', listServices(services)),
    'GET /control/:service': ({ params }) => showPage(find(params.service).title, listCalls(find(params.service))),

    'GET /control/:service/calls': ({ params }) => Response.json(find(params.service).calls.all()),
    'DELETE /control/:service/calls': ({ params }) => {
      find(params.service).calls.clear()
      return new Response()
    },
    'PUT /control/:service/failure': async ({ params, request }) => {
      find(params.service).failures.set((await request.json()) as Failure)
      return new Response()
    },
    'GET /control/:service/held': async ({ params }) => {
      // The response stays open until a call is held, so a test can await it instead of asking
      // again and again.
      await find(params.service).failures.untilHeld()
      return new Response()
    },
    /** From the list's form. */
    'POST /control/:service/failure': async ({ params, request }) => {
      const choice = Number((await request.formData()).get('choice'))
      // The position comes as text: "3" picks the silent one. The extra option for a failure
      // outside the list has no value, so its text is sent, which gives NaN and thereby {}.
      find(params.service).failures.set(choices[choice]?.failure ?? {})
      return new Response(null, { status: 303, headers: { location: '/' } })
    },
  }

  return async (request: Request) => {
    const { pathname, searchParams: query } = new URL(request.url)
    const origin = request.headers.get('origin')
    // Other web pages that are open on this machine have no business here; pages of tests have.
    if (origin && !mayAsk(origin, request.url)) return new Response(null, { status: 403 })
    const found = findRoute(routes, request.method, pathname)
    // No route is for OPTIONS, so a preflight ends up here. Browsers send the PUT or DELETE only
    // after an ok status, hence 200 instead of 404.
    const answer = found
      ? await found.answer({ request, params: found.params, query })
      : new Response('There is no such service.', { status: request.method === 'OPTIONS' ? 200 : 404 })
    // The origin has passed mayAsk by now. Headers are set on the finished answer, so a route
    // can't pass on a response straight from fetch: its headers can't be changed.
    if (origin) answer.headers.set('access-control-allow-origin', origin)
    answer.headers.set('access-control-allow-methods', 'GET, PUT, DELETE')
    return answer
  }
}

/** A page from another port is another program's, such as a game of the mirror box; beside tests, it is one of theirs. */
function mayAsk(origin: string, address: string) {
  // A sandboxed page sends the origin "null", on which new URL would throw.
  if (!URL.canParse(origin)) return false
  const { hostname, port } = new URL(origin)
  // With the services on port 4000, a page from localhost:4000 may ask, and one from
  // localhost:5000 only while CLOUDS is set. The host has to be local either way.
  const isOwn = port === new URL(address).port || !!process.env.CLOUDS
  return isOwn && ['127.0.0.1', 'localhost'].includes(hostname)
}

function listServices(services: Map<string, OpenService>) {
  const rows = [...services].map(([name, { title, about, hasPage, calls, failures }]) => {
    const current = JSON.stringify(failures.current())
    // A test can set a failure that no choice has, such as { delay: 200 }. It then gets an option
    // of its own, or the list would show the first choice as if it were set.
    const listed = choices.some(({ failure }) => JSON.stringify(failure) === current)
    return html`
      <tr>
        <td><a href="${hasPage ? `/${name}/` : `/control/${name}`}"><b>${title}</b></a><br />${about}</td>
        <td><a href="/control/${name}">${calls.all().length}&nbsp;calls</a></td>
        <td>
          <form method="post" action="/control/${name}/failure">
            <select name="choice" aria-label="${title}" onchange="this.form.submit()">
              ${choices.map(
                ({ label, failure }, choice) =>
                  html`<option value="${choice}" ${JSON.stringify(failure) === current ? 'selected' : ''}>${label}</option>`,
              )}
              ${listed ? '' : html`<option selected>${current}</option>`}
            </select>
          </form>
        </td>
      </tr>`
  })
  return html`
    <p>They stand in for the outside services while no real ones are configured. Each can be told to fail.</p>
    <table>${rows}</table>`
}

function listCalls({ about, calls }: OpenService) {
  // The copy matters: reverse works in place and would turn round the live list that all() hands
  // out. The newest call comes first.
  const rows = [...calls.all()].reverse().map(
    ({ at, method, path, query, body, status }) => html`
      <tr>
        <td><time>${at.slice(0, 19).replace('T', ' ')}</time></td>
        <td>${method} ${path}<br />${status ?? 'no answer'}</td>
        <td><pre>${[query, body].flatMap((part) => (part ? JSON.stringify(part, null, 2) : [])).join('\n')}</pre></td>
      </tr>`,
  )
  return html`
    <p>${about}</p>
    ${rows.length ? html`<table>${rows}</table>` : html`<p>Nothing was sent yet.</p>`}
    <p><a href="/">All services</a></p>`
}
