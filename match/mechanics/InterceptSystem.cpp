#include "match/mechanics/InterceptSystem.h"

#include <cmath>

#include "base/Checked.h"
#include "football/ai/Player.h"
#include "match/data/ScenarioData.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/highlight/VeskPlayerController.h"
#include "match/intents/NewIntentCommand.h"
#include "match/settings/SimulationSettings.h"

namespace match {
namespace {

constexpr float MostAggressive = 10;  // of a scenario's controls

using football::Get2D;
using football::GetNormalized;

Vector2 OnGround(Vector3 point) { return {point.x, point.z}; }

}  // namespace

std::shared_ptr<InterceptIntentCommand> InterceptSystem::TryIntercept(PassIntentCommand& pass) {
  if (!InterceptSettings::I().interceptsEnabled) return nullptr;
  const Vector3 passer = context.GetPlayerPosition(pass.PlayerId());
  const Triangle2 triangle = CalculateInterceptTriangle(passer, pass.TapPosition());
  pass.SetInterceptAreaFeedbackTriangle(triangle);
  const std::vector<Command> commands = CalculateInterceptCommands(pass, triangle);
  const auto first = std::min_element(commands.begin(), commands.end(), [](const Command& a, const Command& b) {
    return a->InterceptTime() < b->InterceptTime();
  });
  if (first == commands.end()) return nullptr;
  const ScenarioAIControlsWrapper* controls = context.AiControls();
  if (!controls) return Weaken(*first, pass);
  const float chance = float(controls->interceptionAggressivenessValue) / MostAggressive;
  return context.SimulationRandomGenerator().Proc(chance) ? *first : nullptr;
}

// The farther he has to run, the likelier he only tries.
InterceptSystem::Command InterceptSystem::Weaken(const Command& command, const PassIntentCommand& pass) const {
  if (!InterceptSettings::I().distanceToAttemptChance) return command;
  const float distance =
      football::GFUtil::DistHorizontal(command->InterceptPoint(), context.GetPlayerPosition(command->PlayerId()));
  if (!context.SimulationRandomGenerator().Proc(InterceptSettings::I().distanceToAttemptChance->Evaluate(distance)))
    return command;
  command->InterceptResult()->command->isBallContactAborted = true;
  return NewIntentCommand<InterceptIntentCommand>(context, command->PlayerId(), pass.PassData(),
                                                  command->InterceptResult(),
                                                  football::OpponentPassInteractionType::AttemptIntercept);
}

std::vector<InterceptSystem::Command> InterceptSystem::CalculateInterceptCommands(const PassIntentCommand& pass,
                                                                                  const Triangle2& triangle) const {
  const Vector3 ball = pass.PassData()->KickResult()->ReachedPosition();
  const Vector3 receivePoint = pass.PassData()->ReceiverResult()->ReachedPosition();
  const float receiverDistance = football::GFUtil::DistHorizontal(
      context.GetPlayerPosition(PlayerId{pass.PassOption()->targetPlayerId}), receivePoint);
  const auto opponents = context.GetAllPlayersForTeam(1 - context.GetTeamId(pass.PlayerId()));

  std::vector<Command> commands;
  const auto ask = [&](PlayerId opponent) {
    if (auto command = Ask(opponent, pass)) commands.push_back(std::move(command));
  };
  bool isSomebodyInZone = false;
  for (const PlayerId opponent : opponents) {
    if (!IsInZone(opponent, triangle)) continue;
    isSomebodyInZone = true;
    if (CanSeeBall(opponent, ball)) ask(opponent);
  }
  if (isSomebodyInZone) return commands;
  for (const PlayerId opponent : opponents)
    if (football::GFUtil::DistHorizontal(context.GetPlayerPosition(opponent), receivePoint) <= receiverDistance)
      ask(opponent);
  return commands;
}

InterceptSystem::Command InterceptSystem::Ask(PlayerId opponent, const PassIntentCommand& pass) const {
  if (!CanAct(opponent)) return nullptr;
  constexpr auto Type = football::OpponentPassInteractionType::Intercept;
  football::Humanoid& humanoid = base::Deref(base::Deref(context.GetController(opponent)).Humanoid());
  auto result = interactions.GetInteractionForPassData(humanoid, InterceptSettings::I().interceptReactionTime,
                                                       *pass.PassData(), Type);
  if (!result) return nullptr;
  return NewIntentCommand<InterceptIntentCommand>(context, opponent, pass.PassData(), std::move(result), Type);
}

Triangle2 InterceptSystem::CalculateInterceptTriangle(Vector3 passer, Vector2 passTapPosition) {
  const Vector2 from = OnGround(passer);
  const Vector2 way = passTapPosition - from;
  const float slope = std::tan(InterceptSettings::I().interceptTriangleHalfAngle * base::DegreesToRadians);
  const Vector2 side = Vector2{-way.y, way.x} * slope;
  return {from, passTapPosition + side, passTapPosition - side};
}

bool InterceptSystem::CanAct(PlayerId player) const {
  return !player.IsGoalkeeper() && context.IsPlayerActive(player) && !context.IsWaiting(player);
}

// Now, or a moment ago or from now.
bool InterceptSystem::IsInZone(PlayerId player, const Triangle2& triangle) const {
  constexpr float Moment = 0.3f;
  if (!CanAct(player)) return false;
  const Vector2 place = OnGround(context.GetPlayerPosition(player));
  const Vector2 step = OnGround(context.GetVelocity(player)) * Moment;
  return triangle.Contains(place) || triangle.Contains(place - step) || triangle.Contains(place + step);
}

bool InterceptSystem::CanSeeBall(PlayerId opponent, Vector3 ballPosition) const {
  const football::BaseFootballPlayer& player = context.GetFootballPlayer(opponent);
  return football::GetAngle(Get2D(player.Direction()), Get2D(ballPosition - player.Position())) <
         InterceptSettings::I().maxAngle;
}

}  // namespace match
