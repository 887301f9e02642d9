/*
 * Drives the style sheet inside a settings page and compares what the field shows with what the
 * backend holds. Page plays the owner: a pressed row goes into its state and opens the sheet, and
 * onClose empties that state again. The test tells one story in order, a faulty text, a mended
 * one, then an empty one, and each step builds on what the one before has left.
 */
import { useState } from 'react'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import testEvent from '../../../cloud/events/examples/testEvent.ts'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { pass, setSpeed } from '../../core/clock.ts'
import { readJsonEvent } from '../../core/internet/backend.ts'
import { RowsPage } from '../../settings/page/RowsPage.tsx'
import type { SettingsItem } from '../../settings/page/sections.ts'
import '../../ui/base.css'
import { StyleEditor } from './StyleEditor.tsx'

const { id: eventID, accessKey } = testEvent
const event = { env: 'prod', eventID, accessKey }

function Page() {
  const [row, setRow] = useState<SettingsItem>()
  return (
    <RowsPage
      pageKey="menu_web_gallery_branding"
      tab="webgallery_branding_tab_custom_css"
      edits={{ tab_custom_css_global_code: (pressed) => () => setRow(pressed) }}
    >
      <StyleEditor row={row} onClose={() => setRow(undefined)} />
    </RowsPage>
  )
}

const sheet = page.getByRole('dialog', { name: 'Custom CSS' })
const field = sheet.getByRole('textbox')
const message = page.getByRole('alert')

async function open() {
  await pass(1000)
  await page.getByRole('button', { name: /^Custom CSS/ }).click()
  await pass(1000)
  await expect.element(sheet).toBeVisible()
}

async function save(text: string) {
  await pass(1000)
  await field.fill(text)
  await page.getByRole('button', { name: 'Save' }).click()
}

/**
 * Looks through the whole event as the backend returns it, so the text counts wherever it stands.
 */
const holds = async (text: string) => JSON.stringify(await readJsonEvent(event)).includes(text)

test('only what browsers understand is stored, and a fault costs no text', async () => {
  expect(await loadEventFromJSON(event)).toBe(true)
  await render(<Page />)
  setSpeed(0)
  await open()
  const faulty = 'a { color: rad }\nb { color: teal }\nc { colr: red }'
  await save(faulty)
  await expect.element(page.getByText('Validating CSS...')).toBeInTheDocument()
  await expect.element(message).toHaveTextContent('Error in line 1, Error in line 3')
  await expect.element(field).toHaveValue(faulty)
  // Saving hides the keyboard before the check, and the fault must not bring the focus back.
  expect(document.activeElement).not.toBe(field.element())

  await save('b { color: teal }')
  await expect.poll(() => holds('b { color: teal }')).toBe(true)
  expect(await holds('rad')).toBe(false)
  await pass(1000)
  await expect.element(sheet).not.toBeInTheDocument()

  await open()
  await expect.element(field).toHaveValue('b { color: teal }')
  await expect.element(message).not.toBeInTheDocument()
  // An empty text skips the check and goes straight to the upload, so that rules can be removed.
  await save('')
  await expect.poll(() => holds('teal')).toBe(false)
})
