#pragma once

#include <string>

#include "base/Event.h"
#include "football/match/PlayerCommand.h"
#include "football/match/Time.h"

namespace football {

class FootballerAnimationNode;
class FootballPlayer;
class PassContext;

// Carries what the AI does to those who gather statistics of it. Reports that nobody hears cost next to nothing, and
// none changes the match.
class StatsTrackingEventHub {
 public:
  // The animation is the one that he plays now.
  base::Event<FootballPlayer&, const PlayerCommand&, const AnimationTime&, const FootballerAnimationNode*>
      OnSimpleMovementCommandGeneration;
  // Whether he plays what his AI asked for, and if not, why.
  base::Event<FootballPlayer&, const AnimationTime&, bool, const std::string&> OnAnimationMatchesAIMovement;
  base::Event<FootballPlayer&, const PassContext&> OnPassContextCreated;

  void ReportOnSimpleMovementCommandGeneration(FootballPlayer& player, const PlayerCommand& command,
                                               const AnimationTime& time,
                                               const FootballerAnimationNode* currentAnimation) const {
    OnSimpleMovementCommandGeneration(player, command, time, currentAnimation);
  }
  void ReportOnAnimationMatchesAIMovement(FootballPlayer& player, const AnimationTime& time, bool ok,
                                          const std::string& status) const {
    OnAnimationMatchesAIMovement(player, time, ok, status);
  }
  void ReportPassContextCreated(FootballPlayer& player, const PassContext& passContext) const {
    OnPassContextCreated(player, passContext);
  }

  // The match ends. The other two events may still be reported, to those who look back at it.
  void Dispose() { OnSimpleMovementCommandGeneration.Clear(); }
};

}  // namespace football
