// The fonts that a text can be set in, by the names that settings and templates use for them.
export const typings = {
  InterBlack: 'Inter-Black',
  InterBold: 'Inter-Bold',
  InterExtraBold: 'Inter-ExtraBold',
  InterExtraLight: 'Inter-ExtraLight',
  InterLight: 'Inter-Light',
  InterMedium: 'Inter-Medium',
  InterRegular: 'Inter-Regular',
  InterSemiBold: 'Inter-SemiBold',
  InterThin: 'Inter-Thin',
  Roughtumble: 'RoughTumble-Regular',
  Cinzel: 'Cinzel',
  Ballet: 'Ballet-Regular',
  Caveat: 'Caveat',
  ClimateCrisis: 'ClimateCrisis-Regular',
  EduAustralia: 'EduAustralia',
  FiraCode: 'FiraCode',
  Gluten: 'Gluten',
  Inter: 'Inter-Regular',
  Kablammo: 'Kablammo-Regular',
  Montserrat: 'Montserrat-Regular',
  NotoSerif: 'NotoSerif',
  Open: 'OpenSans',
  Oswald: 'Oswald',
  Pixelify: 'PixelifySans',
  Playfair: 'Playfair',
  Playwrite: 'Playwrite',
  Raleway: 'Raleway',
  Rubik: 'Rubik',
  Signika: 'Signika',
  Sixtyfour: 'Sixtyfour-Regular',
  StickNoBills: 'StickNoBills',
  TiltPrism: 'TiltPrism-Regular',
  Tourney: 'Tourney',
} as const

export type TypingName = keyof typeof typings

/** The font family behind a name; nothing for an unknown one, so that the text keeps the font around it. */
export const fontFamily = (name: string): string | undefined => (typings as Record<string, string>)[name]
