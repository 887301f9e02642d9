// @ts-check
// The fifth digit sends the passcode. After a wrong one the phone's keyboard stays open for the next.
const form = /** @type {HTMLFormElement} */ (document.querySelector('.door form'))
const input = /** @type {HTMLInputElement} */ (form.querySelector('input'))
const message = /** @type {HTMLElement} */ (form.querySelector('.message'))
const slots = form.querySelectorAll('.slots i')
let isSending = false

function markSlot() {
  slots.forEach((slot, position) => {
    slot.classList.toggle('here', position === Math.min(input.value.length, 4))
  })
}

/** iPhones keep no answer for a page within another website's: the gallery would ask again and again. */
async function isKept() {
  if (self === top) return true
  const answer = await fetch(location.href).catch(() => undefined)
  return !(await answer?.text())?.includes('class="door"')
}

async function send() {
  if (isSending) return
  isSending = true
  form.classList.add('sending')
  const answer = await fetch(location.href, { method: 'POST', body: new FormData(form), redirect: 'manual' }).catch(
    () => undefined,
  )
  // The gallery leads on to where the guest wanted to go, which is here.
  if (answer?.type === 'opaqueredirect' || answer?.status === 200) {
    if (await isKept()) return location.reload()
    // The code stays, and its button opens the gallery outside the frame.
    form.target = '_blank'
    isSending = false
    return form.classList.remove('sending')
  }
  const isAnswered = answer && answer.status < 500
  const page = new DOMParser().parseFromString(isAnswered ? await answer.text() : '', 'text/html')
  message.textContent = page.querySelector('.message')?.textContent || (form.dataset.away ?? '')
  // Those that nobody has looked at can be sent again.
  if (answer?.status === 403) input.value = ''
  isSending = false
  form.classList.remove('sending')
  markSlot()
}

input.addEventListener('input', () => {
  input.value = input.value.replace(/\D/g, '')
  message.textContent = ''
  markSlot()
  if (input.value.length === 5) send()
})
form.addEventListener('submit', (event) => {
  if (form.target) return
  event.preventDefault()
  send()
})
// Phones that keep their keyboard closed until somebody touches something: anything will do.
document.addEventListener('click', () => input.focus())

// In a frame nobody can tell whether a finger has a keyboard. The booth has none for other pages.
if (self !== top && matchMedia('(any-pointer: coarse)').matches) {
  input.inputMode = 'none'
  const pad = document.createElement('div')
  pad.className = 'pad'
  for (const key of ['1', '2', '3', '4', '5', '6', '7', '8', '9', '', '0', '⌫']) {
    const button = document.createElement('button')
    button.type = 'button'
    button.textContent = key
    button.disabled = !key
    button.addEventListener('click', () => {
      if (isSending) return
      input.value = key === '⌫' ? input.value.slice(0, -1) : (input.value + key).slice(0, 5)
      input.dispatchEvent(new Event('input'))
    })
    pad.append(button)
  }
  form.append(pad)
}

export {}
