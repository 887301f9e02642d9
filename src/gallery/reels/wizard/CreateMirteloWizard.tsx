/*
 * Leads through three steps, which are a look, its media and its answers, and sends the result as
 * one order. The chosen template and the choices live here and not in the steps, so they survive
 * going back and forth. Answers are written into the template's own options, so the form, the
 * check for empty fields and the order all read the same data. While an order runs, `sent` drives
 * the progress sheet, and its outcome appears as a notice.
 */
import { useRef, useState } from 'react'
import { after } from '../../../core/clock.ts'
import { type TextKey, useTranslation } from '../../../i18n/i18n.ts'
import { hideKeyboard } from '../../../platform/browser/keyboard.ts'
import type { PageProps } from '../../../settings/registry.ts'
import { goBack } from '../../../shell/navigation.ts'
import { SettingsHeader } from '../../../ui/header/SettingsHeader.tsx'
import layout from '../../../ui/page/ScrollingPage.module.css'
import { LoaderSheet } from '../../../ui/sheet/LoaderSheet.tsx'
import type { SheetFile } from '../../../ui/sheet/types.ts'
import type { MirteloTemplate } from '../records.ts'
import { ChooseTemplate } from './ChooseTemplate.tsx'
import { CustomizeVideo } from './CustomizeVideo.tsx'
import type { MirteloMediaChoice } from './choices.ts'
import { type Notice, Notices } from './Notices.tsx'
import { type Field, readOptions, templateOptions, updateFieldText, validateFields } from './options.ts'
import { SelectMedia } from './SelectMedia.tsx'
import { sendOrder } from './sendOrder.ts'
import { useGalleryFiles } from './useGalleryFiles.ts'
import { usePickedFiles } from './usePickedFiles.ts'
import { useTemplates } from './useTemplates.ts'

type Step = 1 | 2 | 3

const titles: Record<Step, TextKey> = {
  1: 'SETTINGS_MIRTELO_CREATE_CHOOSE_TEMPLATE',
  2: 'SETTINGS_MIRTELO_CREATE_SELECT_MEDIA',
  3: 'SETTINGS_MIRTELO_CREATE_CUSTOMIZE',
}

/** After an order has ended, a tap that was meant for it orders no second one. */
const CALM = 1000

/** Orders a show reel: its look, what it shows, and its words. */
export function CreateMirteloWizard({ template: format = 'Portrait' }: PageProps) {
  const { t } = useTranslation()
  const [step, setStep] = useState<Step>(1)
  const { templates, percent } = useTemplates(format)
  const [template, setTemplate] = useState<MirteloTemplate>()
  const files = useGalleryFiles(step === 2)
  const [choices, setChoices] = useState<readonly MirteloMediaChoice[]>([])
  const [notice, setNotice] = useState<Notice>()
  // Undefined means that no order is being sent. Zero already counts as sending, so the sheet must
  // be shown by comparing with undefined and not by truthiness.
  const [sent, setSent] = useState<number>()
  // A ref changes at once, whereas state would only be seen after the next render, and a quick
  // second tap could still read the old value.
  const isBusy = useRef(false)
  const notePicked = usePickedFiles()
  const options = template && readOptions(template)

  // Goes back one step, from 3 to 2 and from 2 to 1. On step 1 it asks first if a look has been
  // chosen, as leaving then loses something, and otherwise leaves directly.
  function leaveStep() {
    if (step > 1) setStep(step === 3 ? 2 : 1)
    else if (template) setNotice('closing')
    else goBack()
  }

  // A cleared field arrives as an empty string, so only real files are noted. The update builds on
  // the newest template, so two answers given in quick succession are both kept.
  function fillIn({ number }: Field, value: string | SheetFile) {
    if (typeof value === 'object') notePicked(value)
    setTemplate((now) => now && updateFieldText(now, number, value))
  }

  // Clearing the notice first closes the question about empty fields when the order comes from
  // there. `setSent` is passed along as the progress callback and is reset before the outcome is
  // shown, so the progress sheet and the notice don't overlap.
  async function processMirtelo() {
    setNotice(undefined)
    if (!template) return
    isBusy.current = true
    setSent(0)
    const isOrdered = await sendOrder({ template, format, choices }, setSent)
    setSent(undefined)
    setNotice(isOrdered ? 'finished' : 'error')
    after(CALM, () => {
      isBusy.current = false
    })
  }

  function create() {
    hideKeyboard()
    if (isBusy.current) return
    // Options that can't be read ask for nothing, so such a look is ordered without a question.
    // Otherwise one unanswered option is enough to ask, even if the form has no row for it.
    if (!options || validateFields(options)) processMirtelo()
    else setNotice('required')
  }

  return (
    <main className={`${layout.page} ${layout.outside}`}>
      <SettingsHeader
        // A second tap on its buttons is none on those of the next step.
        key={step}
        title={t(titles[step])}
        subtitle={`${t('SETTINGS_MIRTELO_CREATE_STEP')} ${step}/3`}
        enableClose
        closeArrow
        onClose={leaveStep}
        enableConfirm={step === 2}
        confirmDisabled={choices.length === 0}
        onConfirm={() => setStep(3)}
      />
      {step === 1 && (
        <ChooseTemplate
          format={format}
          templates={templates}
          selected={template}
          onSelect={setTemplate}
          onNext={() => setStep(2)}
        />
      )}
      {step === 2 && <SelectMedia files={files} choices={choices} onChoose={setChoices} />}
      {step === 3 && (
        <CustomizeVideo fields={options ? templateOptions(options) : []} onChange={fillIn} onCreate={create} />
      )}
      <LoaderSheet
        // The backend may take minutes to answer.
        modeless
        title={
          percent > 0
            ? `${t('SETTINGS_MIRTELO_DOWNLOADING_TEMPLATES')} (${percent}%) ...`
            : `${t('SETTINGS_MIRTELO_LOADING_TEMPLATES')}...`
        }
        show={!templates}
      />
      <LoaderSheet title={`${t('UPLOADING')} (${sent ?? 100}%) ...`} show={sent !== undefined} />
      <Notices notice={notice} onClose={() => setNotice(undefined)} onLeave={goBack} onConfirm={processMirtelo} />
    </main>
  )
}
