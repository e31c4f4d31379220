/*
 * Builds the commands of a player whom a human controls. NewMovement and AddPass are the pieces
 * that input providers put together, and both reach the player through the pointer that SetPlayer
 * leaves in the provider, so SetPlayer has to come before either.
 */
#include "football/behaviours/human/HumanController.h"

#include "football/ai/Player.h"
#include "football/behaviours/PassBehaviour.h"
#include "football/match/FootballMatchContext.h"
#include "platform/input/Input.h"

namespace football {
namespace {

constexpr float StickAtRest = 0.01f;

}  // namespace

Player& HumanInputProvider::Player() const { return base::Deref(player); }

FootballMatchContext& HumanInputProvider::MatchContext() const { return Player().MatchContext(); }

PlayerCommand HumanInputProvider::NewMovement(SpeedCategory speed) const {
  PlayerCommand command = PlayerCommand::New(MatchContext());
  command.desiredFunctionType = e_FunctionType::Movement;
  const Vector3 stick = {input.Axis("Horizontal"), 0, input.Axis("Vertical")};
  // At rest the command goes back as a Movement with the direction and speed that New gave it, so
  // a stick value of 0.005 moves nobody.
  if (stick.Length() <= StickAtRest) return command;
  command.desiredDirection = stick.Normalized();
  command.desiredSpeedCategory = speed;
  return command;
}

void HumanInputProvider::AddPass(PlayerCommandQueue& queue, football::Player* mate,
                                 std::optional<PassType> passType) const {
  // True for the two InDirection types; false for ShortPass, HighPass and no type at all.
  const bool intoRun = passType && *passType != PassType::ShortPass && *passType != PassType::HighPass;
  if (mate) queue.Add(Player().PassBehaviour().ResolveDirectPassTo(*mate, intoRun, false, false, false, passType));
}

void HumanController::SetPlayer(football::Player& value) {
  PlayerController::SetPlayer(value);
  // The provider keeps its own pointer, so both must be told.
  provider->SetPlayer(value);
}

std::string HumanController::ShowHumanControlInputStatus(const football::Player& player) {
  const auto* controller = dynamic_cast<const HumanController*>(&player.GetController());
  return controller ? controller->provider->GetStatus() : "";
}

}  // namespace football
