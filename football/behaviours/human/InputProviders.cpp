/*
 * Turns game pad, mouse and key state into queued player commands. On each call a provider works
 * out a speed and possibly a pass, adds the pass first and the movement after it, and leaves the
 * rest to whoever reads the queue. The movement and attack pads share AddMovement, which also
 * attaches a dribble for a player with the ball. Chosen speeds and pass types are kept in the
 * providers between calls.
 */
#include "football/behaviours/human/InputProviders.h"

#include "core/QvLog.h"
#include "football/ai/Line.h"
#include "football/ai/Team.h"
#include "football/ball/BallController.h"
#include "football/behaviours/DribbleBehaviour.h"
#include "football/behaviours/human/GamepadInputMapper.h"
#include "football/decisions/ProtoHumanoid.h"
#include "football/match/FootballMatchContext.h"
#include "platform/input/Input.h"
#include "platform/input/Screen.h"
#include "platform/render/Camera.h"

namespace football {
namespace {

constexpr float PassReach = 200;  // metres
constexpr float LookAhead = 10;

}  // namespace

// --- Game pads -------------------------------------------------------------------------------------------------------

std::string GamepadInputProvider::GetStatus() const {
  std::string status;
  // These are the raw axes by name, Joy1Axis1 to Joy1Axis10 and then the buttons, read without the
  // mapper that the commands go through.
  const auto add = [&](const std::string& axis) { status += axis + ": " + std::to_string(input.Axis(axis)) + "\n"; };
  for (int number = 1; number <= 10; ++number) add("Joy1Axis" + std::to_string(number));
  for (const char* button : {"Fire1", "Fire2", "Fire3", "Jump", "L1", "R1", "R3"}) add(button);
  return status;
}

Vector3 GamepadInputProvider::GetLookAt() const {
  const Vector3 stick = {GamepadInputMapper::GetAxisInput(input, GamepadAxis::RightStickVertical), 0,
                         GamepadInputMapper::GetAxisInput(input, GamepadAxis::RightStickHorizontal)};
  // The stick gives only a direction: however far it is pushed, the point lies LookAhead from him.
  if (stick != Vector3()) return Player().Position() + stick.Normalized() * LookAhead;
  return MatchContext().ballController->GetPosition();
}

void GamepadInputProvider::AddMovement(PlayerCommandQueue& queue, SpeedCategory speed) const {
  PlayerCommand command = NewMovement(speed);
  command.desiredLookAt = GetLookAt();
  if (Player().HasBall()) {
    command.desiredFunctionType = e_FunctionType::BallControl;
    // The dribble is made from a copy that looks where he is heading, while the queued command
    // keeps the look of the right stick. The copy is taken after the type becomes BallControl, so
    // it carries that too.
    PlayerCommand ahead = command;
    ahead.desiredLookAt = Player().Position() + Player().GetMovement() * 0.2f + command.desiredDirection * 10;
    command.dribbleOption = DribbleBehaviour::CreateDribbleOptionFromMovement(Player(), ahead, false);
  }
  queue.Add(std::move(command));
}

void GamepadMovementInputProvider::GetHumanInput(PlayerCommandQueue& queue) { AddMovement(queue, GetSpeedCategory()); }

SpeedCategory GamepadMovementInputProvider::GetSpeedCategory() {
  // The first key in this order wins: with A and Y both held he walks. The choice is stored, so it
  // holds after the key is let go.
  for (const auto& [key, speed] :
       {std::pair{GamepadKey::A, SpeedCategory::Walk}, std::pair{GamepadKey::B, SpeedCategory::Jog},
        std::pair{GamepadKey::X, SpeedCategory::Run}, std::pair{GamepadKey::Y, SpeedCategory::Sprint}})
    if (GamepadInputMapper::GetKeyInput(input, key)) return activeSpeedCategory = speed;
  return activeSpeedCategory;
}

// No pass type is given, so AddPass doesn't play the ball into a run. Without a target it adds
// nothing, and the movement follows in either case.
void GamepadFullAttackProvider::GetHumanInput(PlayerCommandQueue& queue) {
  if (GamepadInputMapper::GetKeyInput(input, GamepadKey::A) || GamepadInputMapper::GetKeyInput(input, GamepadKey::Y))
    AddPass(queue, GetTargetPlayer(), {});
  const bool sprints = GamepadInputMapper::GetKeyInput(input, GamepadKey::LB);
  AddMovement(queue, sprints ? SpeedCategory::Sprint : SpeedCategory::Run);
}

Player* GamepadFullAttackProvider::GetTargetPlayer() const {
  // Only the direction of this command is used; the speed is there because NewMovement wants one.
  const Vector3 direction = NewMovement(SpeedCategory::Run).desiredDirection;
  const ai::Line way = {Player().Position(), Player().Position() + direction * PassReach};
  football::Player* nearest = nullptr;
  float best = std::numeric_limits<float>::max();
  for (football::Player* mate : Player().Team().AllPlayers()) {
    // He himself, goalkeepers and inactive players can't be targets.
    if (mate == &Player() || mate->IsGoalkeeper() || !mate->IsActive()) continue;
    float along;
    const float distance = way.GetDistanceToPoint(mate->Position(), along);
    // What counts is the distance from the line, not from the passer: a mate 1 m beside it beats a
    // nearer one 3 m beside it. Of two at equal distance the first stays.
    if (along < 0 || along > 1 || distance >= best) continue;
    nearest = mate;
    best = distance;
  }
  return nearest;
}

// --- Mouse and keys --------------------------------------------------------------------------------------------------

void MouseKeyboardPassingProvider::GetHumanInput(PlayerCommandQueue& queue) {
  // Keys come first, so that a pass type chosen in this tick already holds for a click in the same
  // tick.
  ChooseByKeys();
  if (input.Axis("Fire1") > 0)
    if (const auto point = GetMouseClickOnThePitch())
      AddPass(queue, Player().Team().GetClosestPlayer(*point, &Player()), activePassType);
  PlayerCommand command = NewMovement(activeSpeedCategory);
  // While he traps, the command keeps its direction and speed and changes only its type.
  if (Player().Humanoid().IsTrapping()) command.desiredFunctionType = e_FunctionType::Trap;
  queue.Add(std::move(command));
}

void MouseKeyboardPassingProvider::ChooseByKeys() {
  using platform::KeyCode;
  struct PassKey {
    KeyCode key;
    PassType type;
    const char* name;
  };
  // No break follows a match: if 1 and 3 go down in the same tick, the later entry, HighPass,
  // stays.
  for (const PassKey& choice : {PassKey{KeyCode::Alpha1, PassType::ShortPass, "ShortPass"},
                                PassKey{KeyCode::Alpha2, PassType::PassInDirection, "ThroughPass"},
                                PassKey{KeyCode::Alpha3, PassType::HighPass, "HighPass"},
                                PassKey{KeyCode::Alpha4, PassType::HighPassInDirection, "HighThroughPass"}}) {
    if (!input.HasKeyGoneDown(choice.key)) continue;
    activePassType = choice.type;
    core::QvLog::Logger()->Info(std::string("Setting ") + choice.name);
  }
  for (int32_t i = 0; i <= int32_t(SpeedCategory::Sprint); ++i) {
    // F1 stands for category 0, F2 for category 1 and so on up to Sprint. This needs the function
    // keys to follow one another in KeyCode, and a reordered SpeedCategory would move the keys'
    // meanings.
    if (!input.HasKeyGoneDown(KeyCode(int32_t(KeyCode::F1) + i))) continue;
    activeSpeedCategory = SpeedCategory(i);
    core::QvLog::Logger()->Info("Setting " + base::ToText(activeSpeedCategory));
  }
}

std::optional<Vector3> MouseKeyboardPassingProvider::GetMouseClickOnThePitch() const {
  const platform::Camera* camera = platform::Camera::Main();
  if (!camera) return std::nullopt;
  const base::Vector2 mouse = input.MousePosition();
  // The mouse and the camera count y from opposite edges: on a screen 1080 high, a mouse y of 200
  // becomes 880.
  const base::Ray ray = camera->ScreenPointToRay({mouse.x, float(platform::Screen().Height()) - mouse.y});
  // The pitch is the plane through the origin with y up. A ray that doesn't meet it gives no
  // point, and then no pass.
  const auto distance = ray.DistanceToPlane({}, {0, 1, 0});
  return distance ? std::optional(ray.At(*distance)) : std::nullopt;
}

std::string MouseKeyboardPassingProvider::GetStatus() const {
  return "activePassType=" + base::ToText(activePassType) +
         "\nactiveSpeedCategory=" + base::ToText(activeSpeedCategory) +
         "\n1-2-3-4-5-6 toggle pass type\nF1-F2-F3-F4-F5 - toggle speed\nMove - WASD\nPass left mouse button";
}

}  // namespace football
