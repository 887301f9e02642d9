// What the mirror box's games are played with, and what the experience booth shows of them.
const p = (d, fill) => `<path d="${d}" fill="${fill}"/>`
/**
 * The helpers answer markup, and the pieces of a hat are joined in painting order, later ones
 * covering earlier ones. So the three circles of `cook` come before its body, which hides their
 * lower parts from 76 downwards, and the ball of `wool` comes after the dome it sits on. The balls
 * of `crown` are centred close to the tips of its points and have to move with them.
 */
const c = (x, y, r, fill) => `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}"/>`

/** The goose flies to the left. Its middle is at (0, 0), and its wing's beside it. */
export const goose =
  '<path d="M36,-14L132,-32L116,-6L134,14L40,24Z" fill="#D5D7E2"/><ellipse rx="84" ry="42" fill="#FFFFFF"/><path d="M-64,-8C-94,-6 -86,-42 -104,-48" fill="none" stroke="#FFFFFF" stroke-width="32" stroke-linecap="round"/><ellipse cx="-108" cy="-52" rx="32" ry="27" fill="#FFFFFF"/><path d="M-132,-60L-162,-52Q-162,-36 -142,-36L-124,-38Z" fill="#F9B233"/><circle cx="-114" cy="-58" r="6" fill="#2B2233"/><path d="M-126,-70L-102,-66" stroke="#2B2233" stroke-width="5" stroke-linecap="round"/><path d="M-84,-14q-14,-12 -22,0q-2,18 22,6q20,14 24,-2q-2,-16 -24,-4Z" fill="#F05941"/><path d="M-10,40V88M8,40V88" stroke="#F9B233" stroke-width="9" stroke-linecap="round"/>'
/**
 * Drawn around its own origin and kept apart from `goose`, which has no wing in its own markup, so
 * the wing can be placed and turned without redrawing the bird. The second path is a fold line and
 * has to stay after the filled shape, which would cover it.
 */
export const wing =
  '<path d="M-46,58C-66,4 -40,-46 44,-62C32,-42 52,-36 38,-20C50,-12 44,4 30,10C36,26 24,42 2,58Z" fill="#ECEDF2"/><path d="M-20,44C-20,14 -4,-10 24,-22" fill="none" stroke="#B1B6C8" stroke-width="6" stroke-linecap="round"/>'

/** The goose among the guests, as large as they are: see `person`. */
export const sittingGoose =
  '<path d="M-124,340V170C-134,70 -70,40 -20,44C40,40 132,70 130,170V340Z" fill="#FFFFFF"/><path d="M20,80C52,40 46,-20 22,-70" fill="none" stroke="#FFFFFF" stroke-width="64" stroke-linecap="round"/><path d="M50,88C74,40 72,-10 52,-60" fill="none" stroke="#D5D7E2" stroke-width="10" stroke-linecap="round"/><ellipse cx="6" cy="-96" rx="62" ry="54" fill="#FFFFFF"/><path d="M-40,-112L-136,-138Q-146,-112 -122,-104L-46,-92Z" fill="#F9B233"/><path d="M-44,-88L-120,-76Q-118,-50 -92,-56L-40,-70Z" fill="#E8912A"/><path d="M-44,-92L-112,-98L-112,-84L-44,-80Z" fill="#7C2230"/><circle cx="-2" cy="-108" r="11" fill="#2B2233"/><circle cx="-5" cy="-112" r="3.5" fill="#FFFFFF"/><path d="M-26,-134L18,-122" stroke="#2B2233" stroke-width="9" stroke-linecap="round"/><path d="M34,26C6,2 -16,6 -14,26C-16,48 6,50 34,30C62,54 88,48 84,28C88,4 62,2 34,26Z" fill="#F05941"/><circle cx="34" cy="28" r="11" fill="#C7402B"/><path d="M-84,118q20,-26 52,-22M-40,132q24,-24 56,-18" fill="none" stroke="#D5D7E2" stroke-width="8" stroke-linecap="round"/>'

/**
 * `x` is the gap on the left, and the width leaves the same gap on the right, so the brim stays
 * centred at 100 on the sheet: brim(8) runs from 8 to 192. It covers 114 to 132 in height, and the
 * radius of 9 is half of that, which rounds the ends fully. A hat stacked on `top` is raised by
 * 74, so its brim covers 40 to 58 and hides part of the crown below, which begins at about 17.
 * Keep `high` smaller than the drawn height, or the hats float apart.
 */
const brim = (x, fill) => `<rect x="${x}" y="114" width="${200 - 2 * x}" height="18" rx="9" fill="${fill}"/>`

/** Each on a sheet of 200 x 150, where the brim lies at 130. The next one sits `high` above it. */
export const hats = {
  top: {
    high: 74,
    tall: 112,
    art:
      p('M46,120L40,24Q100,10 160,24L154,120Z', '#7752FE') +
      p('M44,84Q100,94 156,84L154,116H46Z', '#F9B233') +
      brim(8, '#591FE2'),
  },
  bowler: {
    high: 52,
    tall: 84,
    art: p('M42,120C34,26 166,26 158,120Z', '#F05941') + p('M42,96H158V118H42Z', '#C7402B') + brim(14, '#F05941'),
  },
  straw: {
    high: 46,
    tall: 72,
    art: p('M48,64Q100,54 152,64V120H48Z', '#F6D78B') + p('M48,88H152V116H48Z', '#F05941') + brim(4, '#F9C65C'),
  },
  wool: {
    high: 56,
    tall: 94,
    art:
      p('M44,120C36,34 164,34 156,120Z', '#54B385') +
      c(100, 44, 20, '#FFFFFF') +
      '<rect x="34" y="98" width="132" height="34" rx="15" fill="#9AD9BC"/>',
  },
  cook: {
    high: 64,
    tall: 116,
    art:
      c(62, 68, 30, '#FFFFFF') +
      c(100, 56, 36, '#FFFFFF') +
      c(138, 68, 30, '#FFFFFF') +
      p('M50,76H150L146,130H54Z', '#FFFFFF') +
      p('M54,104H147L146,132H54Z', '#D3CCFF'),
  },
  crown: {
    high: 50,
    tall: 104,
    art:
      p('M42,132L26,52L66,86L100,38L134,86L174,52L158,132Z', '#F9B233') +
      p('M42,112H158V132H42Z', '#E8912A') +
      c(26, 50, 10, '#F05941') +
      c(100, 34, 11, '#F05941') +
      c(174, 50, 10, '#F05941'),
  },
  party: {
    high: 60,
    tall: 122,
    art:
      p('M40,132L88,22Q100,10 112,22L160,132Q100,146 40,132Z', '#8E8FFA') +
      p('M56,96L142,92L152,114L47,118Z', '#FFFFFF') +
      p('M74,54L125,52L133,70L66,74Z', '#FFFFFF') +
      c(100, 20, 16, '#F98370'),
  },
}
