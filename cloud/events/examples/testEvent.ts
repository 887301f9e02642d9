/*
 * Derives an event from the wedding by spreading it and then overriding what differs, so the
 * spreads must come first. The templates are taken over as they are. `settings` needs a spread of
 * its own, since a nested object replaces the whole one before it. Settings that refer to files by
 * id are functions, which get `idOf` to turn a path into its id.
 */
import type { Event } from '../event.ts'
import wedding from './wedding.ts'

const company = ['ai/composition-1.png', 'ai/composition-2.png', 'ai/composition-3.png']

export default {
  ...wedding,
  about: 'A test event: its operator still tries out AI styles, and clothes and places of the event.',
  id: 300102,
  accessKey: 'a1b2c3d4-0102-4000-8000-000000300102',
  isTest: true,
  settings: {
    ...wedding.settings,
    event_name: 'Emma & Noah (test)',
    pe_ai_basic_enabled: false,
    customize_filters_built_in_selected: '[11, 12, 13, 14, 15, 16, 17, 18, 19, 20]',
    customize_filters_clothes: ['ai/Blue suit.png', 'ai/Flower jumper.png'],
    customize_filters_background: ['ai/Arch of roses.png', 'ai/Beach at sunset.png'],
    customize_filters_background_mask: ['ai/Arch of roses mask.png'],
    // Only the arch has a mask, so the beach appears in no pair.
    customize_filters_background_relation: (idOf) => [
      { background: idOf('ai/Arch of roses.png'), mask: idOf('ai/Arch of roses mask.png') },
    ],
    customize_filters_custom_filter_files: ['ai/filter.png'],
    customize_filters_custom_filter_prompts: (idOf) => [
      { id: idOf('ai/filter.png'), name: 'Old photo', prompt: 'A portrait in sepia in a wreath of roses', seed: 7 },
    ],
    customize_filters_custom_composition_files: company,
    customize_filters_custom_composition_relation: (idOf) => [
      { id: 'family', name: 'With the family', prompt: 'All together at the wedding', files: company.map(idOf) },
    ],
  },
} satisfies Event
