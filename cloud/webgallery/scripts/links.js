// @ts-check
// Links lead to pages of their own. The booth's preview opens none: there operators read where a link leads.
const links = document.querySelector('.links')
const note = document.createElement('p')
note.role = 'status'

if (self !== top) {
  links?.addEventListener('click', (event) => {
    const link = event.target instanceof Element && event.target.closest('a')
    if (!link) return
    event.preventDefault()
    const page = window.open(link.href)
    if (page) page.opener = null
    else {
      note.textContent = link.href
      links.append(note)
      note.scrollIntoView({ block: 'nearest' })
    }
  })
}

export {}
