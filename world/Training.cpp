#include "world/Training.h"

#include <algorithm>

#include "world/Players.h"
#include "world/Prices.h"

namespace Communication::world {

std::vector<std::shared_ptr<TrainingRequirement>> TrainingRequirements() {
  std::vector<std::shared_ptr<TrainingRequirement>> requirements;
  for (int32_t ovr = 1; ovr <= HighestOvr; ++ovr) {
    const int32_t steps = std::max(ovr - 40, 1);
    requirements.push_back(
        New<TrainingRequirement>({.ovr = ovr,
                                  .trainingXp = 100 + 15 * steps * steps / 2,
                                  .softCurrencyNeeded = RoundPrice(ValueOf(ovr) * CostsOfRise / 100)}));
  }
  requirements.push_back(New<TrainingRequirement>({.ovr = HighestOvr + 1}));  // a step without experience is none
  return requirements;
}

}  // namespace Communication::world
