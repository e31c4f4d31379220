#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/Describe.h"
#include "football/animation/AnimationTypes.h"
#include "match/FootballTypes.h"

// What the user's finger, or the opponent's bot, wants a player to do. The records also lie in stored replays.
namespace match {

using football::SpeedCategory;

enum class InputType : int32_t { Pass = 1, Shoot, Movement, Dive };

// How accurate a shot is; green is perfect.
enum class ArchZone : int32_t { Miss, Red, Yellow, Blue, Green };

struct IInputData {
  virtual ~IInputData() = default;
  virtual match::InputType InputType() const = 0;
  virtual std::string ToString() const = 0;
};

struct PassInputData final : IInputData {
  bool isLofted = false;
  Vector3 position;        // that was tapped on the pitch
  Vector2 screenPosition;  // that was tapped on the screen

  match::InputType InputType() const override { return match::InputType::Pass; }
  std::string ToString() const override;
};

struct ShootInputData final : IInputData {
  float spin = 0;
  Vector3 targetPosition;
  float initialSpeed = 0;  // m/s
  match::ArchZone archZone = match::ArchZone::Miss;
  // For those who watch how people play.
  float inputDuration = -1;  // real seconds from the touch to the shot
  float centerRadius = -1;   // of the target's mark

  match::InputType InputType() const override { return match::InputType::Shoot; }
  std::string ToString() const override;
};

struct MovementInputData final : IInputData {
  std::vector<Vector3> trajectory;  // as it was drawn; he runs to the last point
  SpeedCategory speed = SpeedCategory::Stop;

  match::InputType InputType() const override { return match::InputType::Movement; }
  std::string ToString() const override;
};

struct DiveInputData final : IInputData {
  Vector3 diveDirection;  // the point in the goal to which he dives
  bool userGaveInput = false;
  // For those who watch how people play.
  float greenCircleRadius = -1;
  float timeForInput = -1;  // seconds that he had

  match::InputType InputType() const override { return match::InputType::Dive; }
  std::string ToString() const override;
};

// One moment's input: as a rule that of one player.
struct UserInputData {
  std::vector<std::pair<PlayerId, std::shared_ptr<const IInputData>>> playerInputs;
};

constexpr auto EnumNames(InputType) {
  using enum InputType;
  return std::to_array<base::EnumName<InputType>>(
      {{Pass, "Pass"}, {Shoot, "Shoot"}, {Movement, "Movement"}, {Dive, "Dive"}});
}

constexpr auto EnumNames(ArchZone) {
  using enum ArchZone;
  return std::to_array<base::EnumName<ArchZone>>(
      {{Miss, "Miss"}, {Red, "Red"}, {Yellow, "Yellow"}, {Blue, "Blue"}, {Green, "Green"}});
}

void Describe(base::Description<PassInputData>& type);
void Describe(base::Description<ShootInputData>& type);
void Describe(base::Description<MovementInputData>& type);
void Describe(base::Description<DiveInputData>& type);

}  // namespace match
