import { useKeyboardHeight } from '../../platform/browser/keyboard.ts'

/** Whether the on-screen keyboard covers part of the screen. */
export const useKeyboardVisible = () => ({ isKeyboardVisible: useKeyboardHeight() > 0 })
