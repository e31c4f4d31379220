#pragma once

#include <map>
#include <memory>
#include <vector>

namespace Communication {
struct TrainingData;
struct TrainingRequirement;
}  // namespace Communication

namespace model {

// What it takes to bring a player from one rating to the next, as the server said at login.
class TrainingSettings {
 public:
  using Requirement = std::shared_ptr<Communication::TrainingRequirement>;

  TrainingSettings() = default;
  explicit TrainingSettings(const Communication::TrainingData& trainingData);

  // Of the step that ends at that rating. Null, and a line in the log, where the table has none.
  Requirement GetRequirementForOvr(int32_t ovr) const;

  bool CanBeLevelledUp(int32_t ovr, int32_t currentTrainedXp) const;

  // For so many steps up from a rating. Throws where the table ends before.
  int64_t MoneyToTrainPlayer(int32_t ovr, int32_t numberOfLevelUps) const;

 private:
  std::map<int32_t, Requirement> ovrToRequirementMap;
};

// What all models share from one login to the next.
struct GameSettings {
  TrainingSettings training;
};

}  // namespace model
