import { useState, useSyncExternalStore } from 'react'
import { isVideo } from '../../core/media/fileTypes.ts'
import { readPreferences } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import type { ProcessingRun } from '../../processing/ProcessingRun.ts'
import { getProcessing } from '../../processing/start.ts'
import { ProcessingAlerts } from '../../processing/waiting/ProcessingAlerts.tsx'
import { useBackKey, useIsFocused } from '../../shell/navigation.ts'
import type { Routes } from '../../shell/screens.ts'
import { ExternalScreen } from '../ExternalScreen.tsx'
import { LookAtTv } from '../LookAtTv.tsx'
import { readTelevision } from '../modes.ts'
import { getReplayTime } from './getReplayTime.ts'
import { goOn, publish } from './goOn.ts'
import { Making, Ready, Replay } from './scenes.tsx'

/** Guests see on the television how their result is made, and then the result. The booth only says where to look. */
export function ExternalProcessView({ run }: Routes['ExternalProcess']) {
  const processing = getProcessing(run)
  // Without its run, the screen below leads back.
  return processing ? <OpenView processing={processing} /> : null
}

function OpenView({ processing }: { processing: ProcessingRun }) {
  const { t, messageText } = useTranslation()
  const { stage, status } = useSyncExternalStore(processing.onChange, processing.getState)
  const [isOpen, open] = useState(stage === 'handedOver')
  const isThere = stage === 'finished' || stage === 'handedOver'
  const scene = isOpen ? 'replay' : isThere ? 'ready' : 'making'
  const { mediaPath, preferences } = processing
  useBackKey(() => true)

  function replay() {
    // From here on nobody can cancel it any more.
    publish(processing)
    if (getReplayTime(isVideo(mediaPath), readTelevision(readPreferences()))) open(true)
    else goOn(processing)
  }

  return (
    <main>
      {scene === 'replay' ? (
        <LookAtTv text={`${t('EXTERNAL_SCREEN_SHARING')}...`} />
      ) : (
        <LookAtTv>
          {preferences.exScreenPhotoSessionInProgress && (
            <button type="button" onClick={() => goOn(processing)}>
              {t('EXTERNAL_SCREEN_BTN_SKIP')}
            </button>
          )}
          <button type="button" onClick={() => processing.stopProcessing()}>
            {t('BTN_CANCEL')}
          </button>
        </LookAtTv>
      )}
      {/* Guests who look up don't see that they are asked something: their result is made all the same. */}
      <ProcessingAlerts processing={processing} onAbandoned={() => goOn(processing)} />
      {/* Whoever comes next has the television at once. */}
      {useIsFocused() && (
        <ExternalScreen>
          {scene === 'making' && <Making status={messageText(status)} />}
          {scene === 'ready' && <Ready onEnd={replay} />}
          {scene === 'replay' && <Replay mediaPath={mediaPath} onEnd={() => goOn(processing)} />}
        </ExternalScreen>
      )}
    </main>
  )
}
