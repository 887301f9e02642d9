import { expect, test } from 'vitest'
import { nameBackground } from './nameBackground.ts'

test.each([
  ['An empty tropical beach at sunset, framed by two palm trees.', 'An empty tropical beach at sunset'],
  ['A wall covered from edge to edge with white and blush roses', 'A wall covered from edge to edge with'],
  ['🎉 "Black/white" stripes', 'Black'],
  ['Une terrasse d’hiver', 'Une terrasse d’hiver'],
  ['सूर्यास्त के समय एक सुनसान समुद्र तट, ताड़ के पेड़', 'सूर्यास्त के समय एक सुनसान समुद्र तट'],
  ['海'.repeat(50), '海'.repeat(40)],
  ['../../..', ''],
])('%s', (prompt, name) => expect(nameBackground(prompt)).toBe(name))
