#include "football/match/StadiumSetupData.h"

#include "base/Exception.h"
#include "football/ball/GoalColliders.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMatchEventHub.h"

namespace football {

StadiumSetupData StadiumSetupData::WithoutScene(const PitchDescription& pitch, int32_t playersInTeam) {
  StadiumSetupData stadium;
  stadium.pitchDescription = pitch;
  stadium.ballController = std::make_shared<football::BallController>();
  for (int32_t id = 0; id < PlayersInMatch; ++id) {
    const PlayerId player = {id};
    if (player.PlayerIdInTeam() >= playersInTeam) continue;
    if (player.IsGoalkeeper())
      stadium.goalkeepers[size_t(player.TeamId())] = std::make_shared<DravelGoalkeeperAnimationController>();
    else
      stadium.footballers[player] = std::make_shared<DravelFootballerAnimationController>();
  }
  for (const bool left : {true, false})
    for (auto& collider : MakeGoalColliders(pitch, left)) stadium.goalColliders.push_back(std::move(collider));
  return stadium;
}

DravelAnimationController* StadiumSetupData::AnimationController(PlayerId player) const {
  if (player.IsGoalkeeper()) return goalkeepers[size_t(player.TeamId())].get();
  return footballers[player].get();
}

void StadiumSetupData::Apply(FootballMatchContext& match, FEStateCollector& collector) {
  if (!pitchDescription.IsValid())
    throw base::Exception("FootballMatchData can not apply because pitch description is invalid");
  if (!ballController) throw base::Exception("StadiumSetup can not apply setup without BallController");
  if (std::none_of(footballers.begin(), footballers.begin() + PlayersInTeam, [](const auto& one) { return one; })) {
    throw base::Exception(
        "StadiumSetup can not apply setup without DravelAnimationController(s) for human-controlled team");
  }

  match.pitchDescription = pitchDescription;
  match.ballController = ballController.get();
  ballController->Init(collector, pitchDescription);
  for (const auto& collider : goalColliders) {
    collider->SetFootballEventListener(match.eventHub);
    ballController->RegisterCollider(collider);
  }

  match.animationEngine->RegisterBall(*ballController);
  for (int32_t id = 0; id < PlayersInMatch; ++id) {
    DravelAnimationController* controller = AnimationController({id});
    if (!controller) continue;
    match.animationEngine->Register(*controller);
    controller->SetMatchContext(match);
  }
  for (const auto& net : netAnimationComponents) match.animationEngine->Register(*net);
}

void StadiumSetupData::Dispose() {
  if (std::exchange(isDisposed, true)) return;
  for (const auto& collider : goalColliders) collider->SetFootballEventListener(nullptr);
  for (const auto& net : netAnimationComponents) net->SetFootballEventListener(nullptr);
  if (!ballController) return;
  ballController->SetFootballEventListener(nullptr);
  ballController->Dispose();
}

void StadiumSetupData::Release() {
  Dispose();
  for (int32_t id = 0; id < PlayersInMatch; ++id)
    if (DravelAnimationController* controller = AnimationController({id})) controller->LeaveMatch();
}

}  // namespace football
