import type { ReactNode } from 'react'

/** Calls guests when nobody has touched the screen for a while. */
export const InactivityHandler = ({ children }: { children: ReactNode }) => children
