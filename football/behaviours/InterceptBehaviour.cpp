#include "football/behaviours/InterceptBehaviour.h"

#include "football/ai/AISystem.h"
#include "football/ai/Line.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/Team.h"
#include "football/ai/rigging/ActionRiggingContext.h"
#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/ball/BallController.h"
#include "football/behaviours/DribbleMovementBehaviour.h"
#include "football/behaviours/ShootBehaviour.h"
#include "football/decisions/ProtoHumanoid.h"
#include "football/match/FootballPlayer.h"
#include "football/match/KickData.h"

namespace football {
namespace {

constexpr float LooseBallReach = 10;        // metres
constexpr float AttackerHesitation = 0.2f;  // of the time that he needs

// Of headers away from the goal.
constexpr float TimeToDecide = 0.8f;  // after the cross was kicked
constexpr float HighestHeader = 2.3f;
constexpr float ClearanceSpeed = 14;

}  // namespace

void InterceptBehaviour::HandleIntercept(PlayerCommandQueue& queue) {
  HandleClearance(queue);
  const auto [isThere, kick] = TryGetInterceptionTarget();
  if (!isThere) return;
  const InputVelocity input = player.DribbleMovementBehaviour().GetBestDribbleMovement();
  const bool isLoose = !AISystem().PlayerWithBall() && !MatchContext().passContext->IsPassInProgress();
  queue.Add(CreateTrapCommand(input, kick, isLoose));
}

std::pair<bool, std::shared_ptr<IKickData>> InterceptBehaviour::TryGetInterceptionTarget() {
  const auto kick = MatchContext().passContext->ActiveBallKick();
  if (const std::optional<bool> answer = ShouldTrap(kick.get())) return {*answer, kick};
  return {ShouldTakeLooseBall(), nullptr};
}

bool InterceptBehaviour::ShouldTakeLooseBall() const {
  if (AISystem().PlayerWithBall()) return false;
  if (player.IsMatchDesignatedPlayer()) return true;
  const Vector3 ball = MatchContext().ballController->GetPredictedBallPosition(0.2f);
  return Distance(ball, player.Position()) <= LooseBallReach && player.IsTeamDesignatedPlayer();
}

std::optional<bool> InterceptBehaviour::ShouldTrap(const IKickData* kick) const {
  if (!kick || !kick->IsValid()) return std::nullopt;
  if (const auto* pass = dynamic_cast<const PassData*>(kick)) return ShouldTrapPass(*pass);
  if (const auto* shot = dynamic_cast<const ShootData*>(kick)) return ShouldTrapShoot(*shot);
  return std::nullopt;
}

std::optional<bool> InterceptBehaviour::ShouldTrapPass(const PassData& pass) const {
  const float now = MatchContext().CurrentTime().time;
  if (pass.receiver->Id() == player.Id()) return true;
  if (pass.receiver->Id().TeamId() == player.GetTeamID() || pass.KickTime() > now) return false;

  const ai::Line way = {pass.passOption->BallKickPosition(), pass.passOption->BallRecievePosition()};
  const float speed = FootballPlayer().Stats().sprintSpeed;
  float where = 0;
  const float distance =
      way.GetDistanceToPointImproved(player.Position(), where, way.GetLength() / pass.PassDuration(), speed);
  float duration = distance / speed;
  if (!RiggingContext().NextPassMustBeIntercepted())
    duration *= 1 + AttackerHesitation * base::Clamp01(player.GetDynamicRoleMindset());
  const NextContactAnimationInfo contact = pass.receiver->GetNextContactAnimation();
  if (!contact.IsValid()) return std::nullopt;
  return now + duration < contact.time;
}

std::optional<bool> InterceptBehaviour::ShouldTrapShoot(const ShootData& shot) const {
  if (shot.TeamId() == player.GetTeamID()) return false;
  if (player.IsGoalkeeper()) return true;
  if (shot.KickTime() > MatchContext().CurrentTime().time) return false;
  return std::nullopt;
}

// --- Headers away from the goal --------------------------------------------------------------------------------------

// He waits where the ball comes by, and heads it in the tick before the other one would.
void InterceptBehaviour::HandleClearance(PlayerCommandQueue& queue) {
  FootballMatchContext& match = MatchContext();
  const auto cross = match.passContext->ActivePass();
  if (!cross || !ShouldClear(*cross)) return;
  const float now = match.CurrentTime().time;
  const float time = cross->receiver->GetNextContactAnimation().time - TickDuration;
  if (time <= now) return;
  Vector3 place = match.ballController->GetPredictedBallPosition(time - now);
  if (Distance(player.Position(), Get2D(place)) > ProxyAiSettings().crossClearanceReach) return;
  place.y = std::min(place.y, HighestHeader);  // the ball drops by as much in a tick

  const Vector3 target = Get2D(place) + Vector3{-Team().GetSideVector().x * 18, 0, std::copysign(8.0f, place.z)};
  auto kick = match.memory.New<KickDescriptor>(
      ShootSolverAPI::CalculateKickDescriptorWithSpeed(place, target, ClearanceSpeed, {}, match.randomGenerator, true));
  ReceiveAtPointQuery query = {.footballPlayer = &static_cast<football::FootballPlayer&>(FootballPlayer()),
                               .position = place,
                               .speedBeforeContact = SpeedCategory::Sprint,
                               .contactType = BallContactType::Kick,
                               .ballOutgoingVelocity = kick->velocity,
                               .ballSourcePosition = cross->passOption->BallKickPosition()};
  const auto header =
      base::Deref(match.footballerCommandGenerator).ProcessReceiveAtPointInPlaceQuery(match.CurrentTime(), query);
  if (!header || header->CompletionTime() > time) return;
  header->command->DelayBallContactEntry(time - header->CompletionTime());
  header->command->kickDescriptor = std::move(kick);
  PlayerCommand clearance =
      PlayerCommand::NewShoot(match, match.memory.New<ShootOption>(header, true, KickType::Regular));
  clearance.desiredFunctionType = e_FunctionType::Header;
  queue.Add(std::move(clearance));
}

// One after the other thinks of it while the cross is young, until somebody goes.
bool InterceptBehaviour::ShouldClear(const PassData& cross) const {
  const AnimationTime& now = MatchContext().CurrentTime();
  if (!cross.ballWasKicked || !cross.passOption->receiverKickOption ||
      cross.passer->GetTeamID() == player.GetTeamID() || now.time > cross.KickTime() + TimeToDecide ||
      now.ticks % PlayersInTeam != player.Id().id % PlayersInTeam)
    return false;
  const auto goes = [](const Player* mate) { return mate->IsActive() && mate->Humanoid().IsShooting(); };
  return std::ranges::none_of(Team().AllPlayers(), goes) && !player.FootballPlayer().Staggered();
}

}  // namespace football
