import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import portraits from '../../../assets/prompts/portraits.json'
import worlds from '../../../assets/prompts/worlds.json'
import ordinary from '../../../cloud/events/examples/ordinary.ts'
import { AICategory } from '../../core/internet/aiService.ts'
import { type BackendEventRecord, readJsonEvent } from '../../core/internet/backend.ts'
import { updatePreferences } from '../../core/preferences.ts'
import { changeLanguage } from '../../i18n/i18n.ts'
import { scenePromptLibrary, usePromptPool, usePromptsLibrary } from './prompts.ts'

test('a page has the prompts of its tab, in the language of the booth', async () => {
  changeLanguage('en')
  const seen = new Set<string>()
  const Page = ({ tab }: { tab: string }) => {
    const [first = ''] = usePromptPool(scenePromptLibrary(tab))
    seen.add(`${tab}: ${first}`)
    return first
  }
  const { container, rerender } = await render(<Page tab={AICategory.FACESWAP} />)
  await expect.poll(() => container.textContent).toBe(portraits[0]?.prompt.en)
  changeLanguage('pt-BR')
  await expect.poll(() => container.textContent).toBe(portraits[0]?.prompt.pt)

  await rerender(<Page tab={AICategory.CARTOON} />)
  await expect.poll(() => container.textContent).toBe(worlds[0]?.prompt.pt)
  expect(seen).not.toContain(`${AICategory.CARTOON}: ${portraits[0]?.prompt.pt}`)

  changeLanguage('de')
  await expect.poll(() => container.textContent).toBe(worlds[0]?.prompt.en)
})

test("a page has the backend's library as long as the event may see it", async () => {
  changeLanguage('nl')
  const Page = () => {
    const { library, pool } = usePromptsLibrary()
    return `${library[0]?.title}, ${pool.length}`
  }
  const { container } = await render(<Page />)
  expect(container.textContent).toBe('undefined, 0')
  const { id, accessKey } = ordinary
  const { token } = (await readJsonEvent({ env: 'prod', eventID: id, accessKey })) as BackendEventRecord
  updatePreferences({ eventToken: token })
  await expect.poll(() => container.textContent).toBe(`Avontuur, ${portraits.length + worlds.length}`)
  updatePreferences({ eventToken: 'wrong' })
  await expect.poll(() => container.textContent).toBe('undefined, 0')
})
