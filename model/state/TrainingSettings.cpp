/*
 * Indexes the server's training requirements by rating and answers from that table what steps cost
 * and whether a player has the experience for one.
 */
#include "model/state/TrainingSettings.h"

#include "base/Checked.h"
#include "core/QvLog.h"
#include "wire/messages/Training.h"

namespace model {

TrainingSettings::TrainingSettings(const Communication::TrainingData& trainingData) {
  // The first entry for a rating stays; a later one for the same rating is only logged.
  for (const Requirement& requirement : trainingData.trainingRequirements)
    if (!ovrToRequirementMap.try_emplace(requirement->ovr, requirement).second)
      core::QvLog::Logger()->Warning("Existing ovr to requirement maps " + std::to_string(requirement->ovr),
                                     "Settings");
}

TrainingSettings::Requirement TrainingSettings::GetRequirementForOvr(int32_t ovr) const {
  const auto found = ovrToRequirementMap.find(ovr);
  if (found != ovrToRequirementMap.end()) return found->second;
  core::QvLog::Error("Can't find requirements for ovr: " + std::to_string(ovr), "Settings");
  return nullptr;
}

bool TrainingSettings::CanBeLevelledUp(int32_t ovr, int32_t currentTrainedXp) const {
  const Requirement requirement = GetRequirementForOvr(ovr);
  // A requirement of 0 experience never allows a step. Where 100 is required, 99 isn't enough and
  // 100 is.
  return requirement && requirement->trainingXp > 0 && currentTrainedXp >= requirement->trainingXp;
}

int64_t TrainingSettings::MoneyToTrainPlayer(int32_t ovr, int32_t numberOfLevelUps) const {
  int64_t money = 0;
  // From 70 with two steps this adds the costs stored at 71 and 72, not the one at 70. No steps
  // cost 0.
  for (int32_t step = 1; step <= numberOfLevelUps; ++step)
    money += base::Deref(GetRequirementForOvr(ovr + step)).softCurrencyNeeded;
  return money;
}

}  // namespace model
