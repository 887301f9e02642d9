// The experiences of the pack. Each module tells its title, which is also its folder's name, its look, its info file, its
// animation, and what draw.mjs draws for it.
import alienAbduction from './alienAbduction.mjs'
import christmasCarol from './christmasCarol.mjs'

export const experiences = [alienAbduction, christmasCarol]
