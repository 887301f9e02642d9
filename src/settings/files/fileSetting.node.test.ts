import { expect, test } from 'vitest'
import { fileSettingOf, markedWith } from './fileSetting.ts'

type Row = Parameters<typeof fileSettingOf>[0]

test.each<[what: string, row: Row, setting: object]>([
  [
    'a key alone',
    { key: 'thank_you_screen' },
    { key: 'thank_you_screen', title: 'Upload Thank You Screen', types: ['image/*', 'video/*', 'application/json'] },
  ],
  [
    "a row that stands for another setting's file",
    { key: 'app_branding_app_gallery_background', title: 'Galerie' },
    {
      key: 'gallery_background_screen',
      title: 'App Gallery Background',
      subtitle: 'Choose a background in JPG, PNG, MOV or MP4 under 5 MB',
    },
  ],
  [
    "an event's own row, which names only the size",
    { key: 'add_trigger_background', title: 'Fondo', description: 'JPG', detail: [{ key: 'size', default: '5' }] },
    { key: 'add_trigger_background', title: 'Fondo', subtitle: 'JPG', types: ['image/*', 'video/*'] },
  ],
  ['sounds', { key: 'video_audio' }, { types: 'audio' }],
  [
    'a row that the booth has never heard of',
    { key: 'new', title: 'New', detail: [{ key: 'type', values: '{' }] },
    { key: 'new', title: 'New', types: undefined },
  ],
])('%s', (_, row, setting) => expect(fileSettingOf(row)).toMatchObject(setting))

test.each([
  ['my.logo.png', 'resources/logo-photo.png'],
  ['my%20button.json', 'resources/my%20button-photo.json'],
  ['logo', 'resources/logo-photo'],
])('the design %s lies at %s', (name, path) => expect(markedWith('photo')(name)).toBe(path))
