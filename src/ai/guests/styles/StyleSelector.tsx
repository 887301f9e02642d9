import type { WorkflowStyle } from '../../../core/records.ts'

type Props = {
  /** Drawn as chosen. */
  styleChoice: WorkflowStyle | null
  setStyleChoice: (style: WorkflowStyle | null) => void
  /** Takes a toy box, on which the guests write before it is chosen. */
  setCustomizeStyle: (style: WorkflowStyle) => void
  /** The group to open on, instead of the first one. */
  activeTab?: string
  onClose: () => void
}

/** The event's styles in their groups, to choose one. */
export const StyleSelector = (_: Props) => null
