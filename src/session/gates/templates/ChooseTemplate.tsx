/*
 * Leads guests through one list of designs after another and answers with their choices once no
 * list is left. The lists come from the preferences, and the number of picks so far tells which
 * list is next. A tap passes the guard, waits for the camera, and is then refused, delayed by a
 * warning or added to the picks. An effect moves on from there: it picks the only entry of a list
 * by itself, or hands the picks to toChoices.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { useAnswer } from '../../../core/hooks/useAnswer.ts'
import { readPreferences, useFromPreferences } from '../../../core/preferences.ts'
import { readGoPro } from '../../../devices/gopro/goPro.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { getDesigns, type OverlayListEntry, readLists } from '../../../overlays/picker/getOverlays.ts'
import { OverlaySelectorOverlay } from '../../../overlays/picker/OverlaySelectorOverlay.tsx'
import { isConnected } from '../../../platform/internet/network.ts'
import { showBanner } from '../../../shell/banner.ts'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'
import { useTapGuard } from '../../../ui/touch/useTapGuard.ts'
import type { PageProps } from '../../stagePages.tsx'
import { findRefusal, mayFilmSmaller, type Refusal, toChoices } from './picks.ts'
import { usePreview } from './usePreview.ts'

/**
 * Used for the banner and for the wait behind it, so the next step comes as the warning ends.
 */
const WARNING_TIME = 2500

const refusals = {
  noInternet: ['ALERT_ERROR', 'ALERT_NO_INTERNET'],
  only4K: ['SESSION_ALERT_4K_TITLE', 'SESSION_ALERT_4K_OVERLAY'],
} as const

/** The guests choose a design, in which they see themselves as soon as the camera is there. */
export function ChooseTemplate({ session, answer }: PageProps) {
  const { t } = useTranslation()
  const lists = useAnswer(
    readLists,
    useFromPreferences((preferences) => getDesigns(preferences, session.sessionType)),
  )
  // Picks count only for the very lists they were made from, compared by identity.
  const [picked, setPicked] = useState<{ of?: typeof lists; entries: readonly OverlayListEntry[] }>({ entries: [] })
  // When the event's owner deletes a design, another one takes its position.
  const picks = picked.of === lists ? picked.entries : []
  const [refusal, setRefusal] = useState<Refusal>()
  const { previewFile, takeAgain, isBusy, whenFree } = usePreview(session)
  // The second tap of two would choose a GIF's sheet.
  const guard = useTapGuard(500)

  async function pick(entry: OverlayListEntry) {
    // A photo may still be under way, and the session must not go on before the camera is free.
    await whenFree()
    const refused = findRefusal(entry, readGoPro(), isConnected())
    if (refused) return setRefusal(refused)
    if (mayFilmSmaller(entry, readGoPro(), readPreferences())) {
      showBanner('SESSION_ALERT_4K_240FPS', 'error', WARNING_TIME)
      await session.wait(WARNING_TIME)
    }
    // Uses the lists from the time of the tap. If they changed during the waits above, this pick
    // no longer matches and is ignored.
    setPicked({ of: lists, entries: [...picks, entry] })
  }

  // With frames and sheets, no pick shows the frames, one pick the sheets, and two give undefined,
  // which means done.
  const list = lists?.[picks.length]
  // An effect event sees the latest picks and answer without making the effect run again for them.
  const goOn = useEffectEvent(() => {
    if (!list) answer(toChoices(picks))
    // A single one needs no choice.
    else if (list.length === 1) list.map(pick)
  })
  useEffect(() => {
    if (lists) goOn()
  }, [lists, list])

  // After the last pick the last list stays on screen until the session moves on.
  const shown = list ?? lists?.at(-1)
  const type = shown?.[0]?.type ?? session.sessionType
  // The closed sheet needs texts too, hence the fallback.
  const [title, text] = refusals[refusal ?? 'noInternet']
  const closeSheet = () => setRefusal(undefined)
  return (
    <>
      <OverlaySelectorOverlay
        key={type}
        sessionType={type}
        entries={shown}
        onPress={(entry) => guard(() => pick(entry))}
        onClose={() => session.onBack(true)}
        previewFile={previewFile}
        onRefresh={takeAgain}
        isBusy={isBusy}
      />
      <SettingsBottomSheet
        infoWindow
        show={!!refusal}
        title={t(title)}
        value={t(text)}
        infoButtons={[{ title: t('BTN_OK'), onPress: closeSheet }]}
        onClose={closeSheet}
      />
    </>
  )
}
