#include "football/decisions/GoalkeeperHumanoid.h"

#include "football/ai/Player.h"
#include "football/behaviours/PlayerController.h"
#include "football/decisions/GoalkeeperSolvers.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/Goalkeeper.h"

namespace football {

GoalkeeperHumanoid::GoalkeeperHumanoid(FootballMatchContext& matchContext, PlayerId registrationId, FEStateCollector&)
    : ProtoHumanoid(matchContext, registrationId),
      goalkeeperDiveAPI(std::make_unique<football::GoalkeeperDiveAPI>(*this)),
      goalkeeperCollectAPI(std::make_unique<football::GoalkeeperCollectAPI>(*this)) {}

GoalkeeperHumanoid::~GoalkeeperHumanoid() = default;

void GoalkeeperHumanoid::OnInitialized(football::Goalkeeper& value) { goalkeeper = &value; }

Goalkeeper& GoalkeeperHumanoid::Goalkeeper() const { return base::Deref(goalkeeper); }

void GoalkeeperHumanoid::RequestAICommands() {
  if (!Goalkeeper().IsActive()) return;
  commandQueue.Clear();
  Goalkeeper().AIPlayer()->GetController().RequestCommand(commandQueue);
}

void GoalkeeperHumanoid::ApplyAnimationCommands() {
  Goalkeeper().AnimationController().SetCommand(currentDravelCommand);
}

}  // namespace football
