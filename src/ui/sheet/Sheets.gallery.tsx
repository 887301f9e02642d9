/*
 * Draws a page with one button for each sample sheet and one more for the colour picker overlay,
 * to open them by hand. A single name in the state decides which of them is shown. The sample
 * sheets are all mounted from the start and differ in `show`, whereas the overlay exists only
 * while its name is set. A confirmed sample prints its result below the buttons and clears the
 * name. The overlay prints its colour as plain text and is closed through its own `onClose`.
 */
import { useState } from 'react'
import { ColorPickerOverlay } from '../color/ColorPickerOverlay.tsx'
import { typings } from '../look/typings.ts'
import { SettingsButton } from '../page/SettingsButton.tsx'
import { SettingsBottomSheet, type Sheet } from './SettingsBottomSheet.tsx'

/**
 * Fills the `onPress` of the information and lock buttons, whose taps have no effect of their own
 * on this page.
 */
const nothing = () => {}
/**
 * Counts from zero in texts of at least two digits: `texts(3)` gives "00", "01" and "02", and
 * `texts(60)` ends at "59". The `time` sample needs the two digits, because the double wheel joins
 * its entries around a colon and cuts the time apart again by position.
 */
const texts = (count: number) => Array.from({ length: count }, (_, index) => String(index).padStart(2, '0'))
/**
 * The value is the first two letters of the label in lower case, so "English" becomes "en", which
 * the `list` sample names as its choice. They need only differ from each other: "Português"
 * becomes "po".
 */
const languages = ['English', 'Español', 'Português', 'Français', 'Nederlands'].map((label) => ({
  label,
  value: label.slice(0, 2).toLowerCase(),
}))
/**
 * In the list selector `extraMenu` adds a menu button to the row, and a tap on an option that is
 * already chosen goes to the menu handler instead of `onChange`.
 */
const effects = ['Sepia', 'Glitter', 'Black & White'].map((label) => ({ label, value: label, extraMenu: true }))
/**
 * The name holds an encoded space, as stored names may, so the upload sample also shows the
 * decoding by `displayTitle`.
 */
const song = { name: 'Jukebox1-first%20dance.mp3', uri: '/kalvion/files/first.mp3' }

/**
 * Takes the confirm handler as an argument because the state that it sets lives in the component.
 * Each key is at once the text of a button, the name held in `open` and the name accepted in the
 * address. `overlay` must not become a key, since the page adds that name itself.
 */
const getSheets = (onConfirm: (result: unknown) => void): Record<string, Sheet> => ({
  list: { title: 'Select Language', options: languages, value: 'en', onConfirm },
  several: {
    title: 'Effects',
    subtitle: 'Choose and mix',
    options: effects,
    multiSelect: true,
    value: effects.slice(0, 1),
    onConfirm,
  },
  fonts: {
    title: 'Font',
    options: ['Default', ...Object.keys(typings)].map((label) => ({ label, value: label })),
    value: 'Rubik',
    fontPreview: true,
    onConfirm,
  },
  icons: {
    title: 'Choose Format to Send Out',
    iconList: true,
    options: [
      { title: 'Gallery', icon: 'upload' },
      { title: 'SMS', icon: 'sms' },
      { title: 'WhatsApp', icon: 'whatsapp' },
      { title: 'Email', icon: 'email' },
    ],
    onConfirm,
  },
  headings: {
    title: 'Customize Filters',
    iconList: true,
    options: [
      { title: 'Filters' },
      { title: 'Select', icon: 'ai', subTitle: 'Choose what guests see' },
      { title: 'Styles' },
      { title: 'Generate', icon: 'effects' },
    ],
    onConfirm,
  },
  wheel: {
    title: 'Countdown Photos',
    scrollWheel: true,
    options: texts(11)
      .map(Number)
      .slice(1)
      .map((value) => ({ label: String(value), value })),
    value: 3,
    scrollWheelType: 'secs',
    onConfirm,
  },
  time: { title: 'Start Time', doubleScrollWheel: true, options: [texts(24), texts(60)], value: '07:30', onConfirm },
  input: { title: 'Event Name', inputField: true, value: 'Emma & Noah', onConfirm },
  text: {
    title: 'Message',
    inputField: true,
    textArea: true,
    placeholder: 'Thank you for coming!',
    showError: 'Too long',
    onConfirm,
  },
  address: {
    title: 'IP Address',
    inputField: true,
    value: '192.168.1',
    valueRegExRequirements: /^\d+\.\d+\.\d+\.\d+$/,
    extraButtons: [{ label: 'Default wired address', value: '192.168.1.10' }],
    onConfirm,
  },
  numbers: {
    title: 'File Size',
    numberInput: true,
    numberInputRows: [
      { typeTitle: 'Photo', value: 12, minNumber: 2, maxNumber: 50, typeFormat: 'MB', maxLength: 2 },
      { typeTitle: 'Margin', value: 0, maxLength: 3 },
    ],
    onConfirm,
  },
  rows: {
    title: 'Wi-Fi',
    inputRows: [
      { title: 'Name', value: 'Garden', placeholder: 'Name' },
      { title: 'Security', value: 'WPA', options: ['WPA', 'WEP', 'None'] },
      { title: 'Note', value: '', type: 'textarea', placeholder: 'Anything guests should know' },
    ],
    onConfirm,
  },
  color: {
    title: 'Border Color',
    colorPicker: true,
    value: '#f98370',
    colorSwatches: ['#591FE2', '#54B385', '#343646'],
    onConfirm,
  },
  upload: {
    title: 'Add Jukebox',
    uploader: true,
    uploadAmount: 3,
    uploaderType: 'audio',
    uploaderAdviceText: 'Choose up to 3 audio files in .mp3 format',
    value: [song],
    onConfirm,
  },
  titled: {
    title: 'Session Buttons',
    uploader: true,
    uploadAmount: 4,
    uploaderType: 'photo',
    uploaderTitles: ['Photo', 'GIF', 'Video', 'Boomerang'],
    value: [],
    onConfirm,
  },
  alert: {
    title: 'Confirmation',
    alert: true,
    value: 'Do you want to delete this file?',
    buttonText: 'Confirm',
    cancelText: 'Cancel',
    confirmAlertStyle: true,
    onConfirm,
  },
  information: {
    title: 'No Internet',
    infoWindow: true,
    value: 'The booth sends everything as soon as it is online again.',
    infoButtons: [
      { title: 'OK', onPress: nothing },
      { title: 'Try again', onPress: nothing },
    ],
  },
  lock: {
    title: 'Lock Screen',
    lockScreen: true,
    lockOptions: [
      { title: 'Start time', value: '23:30', color: 'var(--settings-selected-value)' },
      { title: 'PIN', value: '482915', icon: true, color: 'var(--settings-selected-value)' },
    ],
    lockButtons: [
      { title: 'Reset', onPress: nothing },
      { title: 'Done', onPress: nothing, disabled: true },
    ],
  },
  progress: { title: 'Setting up the event..', loader: true, loaderTextLeft: true },
})

/** `sheet=NAME` in the address opens one at once. */
const wanted = new URLSearchParams(location.search).get('sheet') ?? ''

export default function Sheets() {
  // Empty when all are closed. A name from the address that no sheet has leaves all of them closed
  // too.
  const [open, setOpen] = useState(wanted)
  const [result, setResult] = useState('')
  // Built once by the lazy initialiser, so the option lists and values keep their identity when a
  // result or another name redraws the page. The handler inside can stay as old as they are,
  // because it uses nothing but state setters, which React keeps stable.
  const [sheets] = useState(() =>
    getSheets((given) => {
      // JSON makes lists and objects readable, and puts plain text in quotes. For `undefined` it
      // gives `undefined` again, which leaves the output empty.
      setResult(JSON.stringify(given))
      setOpen('')
    }),
  )
  // `show` and `onClose` follow the spread, so no sample can override them.
  return (
    <main style={{ height: '100%', overflow: 'auto' }}>
      {[...Object.keys(sheets), 'overlay'].map((name) => (
        <SettingsButton key={name} altStyle text={name} onPress={() => setOpen(name)} />
      ))}
      <output>{result}</output>
      {Object.entries(sheets).map(([name, sheet]) => (
        <SettingsBottomSheet key={name} {...sheet} show={open === name} onClose={() => setOpen('')} />
      ))}
      {open === 'overlay' && (
        <ColorPickerOverlay
          pageTitle="Theme Color"
          activeColor="#591FE2"
          onClose={() => setOpen('')}
          onConfirm={(color) => setResult(String(color))}
        />
      )}
    </main>
  )
}
