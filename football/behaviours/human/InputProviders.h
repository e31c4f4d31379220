#pragma once

#include "football/behaviours/human/HumanController.h"

namespace football {

class GamepadInputProvider : public HumanInputProvider {
 public:
  using HumanInputProvider::HumanInputProvider;
  std::string GetStatus() const final;

 protected:
  // Where the left stick points, with the ball if he has it.
  void AddMovement(PlayerCommandQueue& queue, SpeedCategory speed) const;

 private:
  Vector3 GetLookAt() const;  // where the right stick points, or else the ball
};

// Runs and dribbles. The last speed that was chosen stays.
class GamepadMovementInputProvider final : public GamepadInputProvider {
 public:
  using GamepadInputProvider::GamepadInputProvider;
  void GetHumanInput(PlayerCommandQueue& queue) override;

 private:
  SpeedCategory GetSpeedCategory();

  SpeedCategory activeSpeedCategory = SpeedCategory::Run;
};

// Runs, dribbles, and passes to whoever stands where the left stick points.
class GamepadFullAttackProvider final : public GamepadInputProvider {
 public:
  using GamepadInputProvider::GamepadInputProvider;
  void GetHumanInput(PlayerCommandQueue& queue) override;

 private:
  football::Player* GetTargetPlayer() const;  // or none
};

// Runs by keys, and passes to whoever is clicked.
class MouseKeyboardPassingProvider final : public HumanInputProvider {
 public:
  using HumanInputProvider::HumanInputProvider;
  void GetHumanInput(PlayerCommandQueue& queue) override;
  std::string GetStatus() const override;

 private:
  void ChooseByKeys();
  std::optional<Vector3> GetMouseClickOnThePitch() const;

  PassType activePassType = PassType::ShortPass;
  SpeedCategory activeSpeedCategory = SpeedCategory::Run;
};

}  // namespace football
