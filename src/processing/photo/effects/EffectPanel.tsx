import { usePreference } from '../../../core/preferences.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { ColorFilters } from './ColorFilters.tsx'
import { EffectComponent } from './EffectComponent.tsx'
import { type Editing, finishChange } from './editing.ts'
import { effects } from './effects.ts'

type Props = {
  editing: Editing
  onChange: (editing: Editing) => void
}

/** What adjusts an effect: a choice of filters, or a slider. */
export function EffectPanel({ editing, onChange }: Props) {
  const { t } = useTranslation()
  const filters = usePreference('selectedPhotoFilters')
  const { now } = editing
  if (now.effect === 'colorFilter')
    return (
      <ColorFilters
        currentValue={now.value}
        editValue={(value) => onChange(finishChange(editing, { ...now, value }, filters))}
      />
    )
  return (
    <EffectComponent
      effectName={t(effects[now.effect].text)}
      currentValue={now.value}
      // Smooth skin takes a moment to make, so it is shown once the slider stands.
      editValue={now.effect === 'beautifier' ? undefined : (value) => onChange({ ...editing, now: { ...now, value } })}
      handleValueSliderFinished={(value) => onChange(finishChange(editing, { ...now, value }, filters))}
    />
  )
}
