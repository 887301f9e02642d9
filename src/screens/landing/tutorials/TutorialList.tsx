/*
 * Draws one row for each entry of the tutorials table and hands the pressed row's link to the
 * caller, which decides what happens.
 */
import { useTranslation } from '../../../i18n/i18n.ts'
import { Row } from '../pieces.tsx'
import { tutorials } from './tutorials.ts'

/** `onPress` gets the address of the chosen tutorial. */
export function TutorialList({ onPress }: { onPress: (address: string) => void }) {
  const { t } = useTranslation()
  return tutorials.map(({ key, name, link }) => (
    <Row key={key} icon="play_round" onPress={() => onPress(link)}>
      {t(name)}
    </Row>
  ))
}
