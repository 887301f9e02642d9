// What can be chosen for a model. Others than these neither steady their films nor take 240 pictures a second.
import { HypersmoothID, SlomoRates } from '../../../core/enums.ts'
import { GoproModel } from '../goPro.ts'

const { Off, Low, High, Boost, AutoBoost, Standard } = HypersmoothID

const stabilisations: { readonly [Model in GoproModel]?: readonly HypersmoothID[] } = {
  [GoproModel.HERO9]: [Off, Low, High, Boost],
  [GoproModel.HERO10]: [Off, High, Boost, Standard],
  [GoproModel.HERO11]: [Off, Low, Boost, AutoBoost],
  [GoproModel.HERO11MINI]: [Off, Low, Boost, AutoBoost],
  [GoproModel.HERO12]: [Off, Low, AutoBoost],
  [GoproModel.HERO13]: [Off, Low, AutoBoost],
}

export const getStabilisations = (model?: GoproModel) => (model && stabilisations[model]) || [Off]

export function getSlomoRates(model?: GoproModel) {
  if (!model) return []
  const { _60, _120, _240 } = SlomoRates
  return model in stabilisations ? [_60, _120, _240] : [_60, _120]
}
