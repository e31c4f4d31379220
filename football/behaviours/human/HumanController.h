#pragma once

#include <memory>
#include <string>

#include "football/behaviours/PlayerController.h"

namespace platform {
class InputState;
}

namespace football {

// Turns what a developer's hands do into commands of one player.
class HumanInputProvider {
 public:
  explicit HumanInputProvider(const platform::InputState& input) : input(input) {}
  virtual ~HumanInputProvider() = default;
  HumanInputProvider(const HumanInputProvider&) = delete;
  HumanInputProvider& operator=(const HumanInputProvider&) = delete;

  void SetPlayer(football::Player& value) { player = &value; }
  virtual void GetHumanInput(PlayerCommandQueue& queue) = 0;
  virtual std::string GetStatus() const = 0;  // for the panel above his head

 protected:
  football::Player& Player() const;
  FootballMatchContext& MatchContext() const;
  // As the left stick or its keys say. He stops where they say nothing.
  PlayerCommand NewMovement(SpeedCategory speed) const;
  // Nothing while he may not pass, and for no team-mate.
  void AddPass(PlayerCommandQueue& queue, football::Player* mate, std::optional<PassType> passType) const;

  const platform::InputState& input;

 private:
  football::Player* player = nullptr;
};

// Lets a developer control a player, to try the engine out.
class HumanController final : public PlayerController {
 public:
  explicit HumanController(std::unique_ptr<HumanInputProvider> provider) : provider(std::move(provider)) {}

  void SetPlayer(football::Player& value) override;
  void RequestCommand(PlayerCommandQueue& queue) override { provider->GetHumanInput(queue); }

  // Nothing where the player isn't controlled so.
  static std::string ShowHumanControlInputStatus(const football::Player& player);

 private:
  std::unique_ptr<HumanInputProvider> provider;
};

}  // namespace football
