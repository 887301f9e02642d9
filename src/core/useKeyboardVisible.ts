import { useKeyboardHeight } from '../platform/keyboard.ts'

/** Whether the on-screen keyboard covers part of the screen. */
export const useKeyboardVisible = () => ({ isKeyboardVisible: useKeyboardHeight() > 0 })
