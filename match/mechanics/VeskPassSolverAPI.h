#pragma once

#include <memory>
#include <optional>

#include "football/match/ActionOptions.h"
#include "match/FootballTypes.h"

namespace football {
class Humanoid;
class Player;
}  // namespace football

namespace match {

class HighlightContextBase;

// The shot with which a pass is to be met.
struct OneTouchData {
  Vector3 targetPosition;
  float speed = 0;  // m/s
  Vector3 spin;

  std::shared_ptr<football::KickDescriptor> CalculateKickParams(const HighlightContextBase& context,
                                                                Vector3 from) const;
};

// Plans how somebody gets a pass at a point, kicked by the passer's present animation: sprinting, or else running.
//
//   ThroughPassOptions options(context, passer, receiver, point, PassType::ThroughPass, isInPlace, oneTouch);
//   while (auto option = options.Next()) ...
//
// Each plan costs some milliseconds, so take no more than are needed.
class ThroughPassOptions {
 public:
  // He either runs onto the ball or takes it where he stands.
  ThroughPassOptions(HighlightContextBase& context, football::Humanoid& passer, football::Player& targetPlayer,
                     Vector3 passPosition, football::PassType passType, bool isInPlace,
                     const std::optional<OneTouchData>& oneTouchData);

  std::shared_ptr<football::PassOption> Next();  // none at the end

 private:
  HighlightContextBase& context;
  football::Humanoid& passer;
  football::Player& targetPlayer;
  const Vector3 passPosition;
  const football::PassType passType;
  const bool isInPlace;
  const std::optional<OneTouchData> oneTouchData;
  std::optional<Vector3> shotVelocity;
  size_t nextSpeed = 0;
};

}  // namespace match
