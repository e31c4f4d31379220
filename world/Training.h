#pragma once

#include <memory>
#include <vector>

#include "wire/messages/Training.h"

namespace Communication::world {

// What each rating takes, in training and money.
std::vector<std::shared_ptr<TrainingRequirement>> TrainingRequirements();

}  // namespace Communication::world
