#pragma once

#include "match/FootballTypes.h"
#include "match/settings/GoalkeeperSettings.h"

namespace match {

class HighlightContextBase;

// The target that the user moves over his goal to say where he dives, while his goal's net is nearly transparent. Its
// end takes it away.
class GoalkeeperTarget {
 public:
  GoalkeeperTarget(const HighlightContextBase& context, GoalkeeperDefendingMode mode);
  ~GoalkeeperTarget();
  GoalkeeperTarget(const GoalkeeperTarget&) = delete;
  GoalkeeperTarget& operator=(const GoalkeeperTarget&) = delete;

  Vector3 Position() const;
  void SetPosition(Vector3 position);
  // Where he predicts the shot, it also tells the time and how sure a save is.
  void UpdateTime(float ratio);  // that has passed
  void UpdateScale(const HighlightContextBase& context);
  float GreenRadius() const;

 private:
  const bool isReaction;
};

}  // namespace match
