#pragma once

#include "football/decisions/GoalkeeperSolvers.h"
#include "match/input/InputData.h"
#include "match/intents/BallIntentCommands.h"

// How goals are kept. The user's own goalkeeper dives where his finger wants it; whether that saves the shot is decided
// when the dive is made. The opponents' goalkeeper decides by a chance.
namespace match {

// When the user reacted to a shot.
enum class GoalkeeperReactionOutcome : int32_t { None, Early, Perfect, Late };

base::Color GetColor(GoalkeeperReactionOutcome outcome);

constexpr auto EnumNames(GoalkeeperReactionOutcome) {
  using enum GoalkeeperReactionOutcome;
  return std::to_array<base::EnumName<GoalkeeperReactionOutcome>>(
      {{None, "None"}, {Early, "Early"}, {Perfect, "Perfect"}, {Late, "Late"}});
}

// The user's dive at a shot that is under way.
class DiveIntentCommand final : public IntentCommand {
 public:
  DiveIntentCommand(HighlightContextBase& context, match::PlayerId playerId, const DiveInputData& dive);

  const DiveInputData& Dive() const { return dive; }
  Vector3 DiveDirection() const { return dive.diveDirection; }
  GoalkeeperReactionOutcome ReactionOutcome() const { return reactionOutcome; }
  // What will come of it; undefined where he has no dive that he could make.
  football::GoalkeeperDefendOutcome Outcome() const;

  std::string_view ClassName() const override { return "DiveIntentCommand"; }
  std::shared_ptr<IntentCommand> CreateNextIntentCommand() override;
  void Tick(float deltaTime) override;
  void RequestCommands(football::PlayerCommandQueue& commandQueue) override;

 private:
  std::shared_ptr<football::GoalkeeperDiveOption> DiveToDirection();
  bool CalculateShouldSaveGoal(const football::BallTrajectory& path) const;
  bool HasHitTheTarget(float distance, float normalizedStat) const;
  std::shared_ptr<football::KickDescriptor> CalculateKickDescriptorForDiveDirection(size_t pathPoints,
                                                                                    float timescale) const;

  const DiveInputData dive;
  GoalkeeperReactionOutcome reactionOutcome = GoalkeeperReactionOutcome::None;
  std::shared_ptr<football::GoalkeeperDiveOption> diveOption;
  bool hasBegun = false;
};

// The same before the shot: he waits for it.
class DivePendingIntentCommand final : public IntentCommand {
 public:
  DivePendingIntentCommand(HighlightContextBase& context, match::PlayerId playerId, const DiveInputData& inputData)
      : IntentCommand(context, playerId), diveInputData(inputData) {}

  const match::DiveInputData& DiveInputData() const { return diveInputData; }

  std::string_view ClassName() const override { return "DivePendingIntentCommand"; }
  std::shared_ptr<IntentCommand> CreateNextIntentCommand() override;
  void Tick(float deltaTime) override;

 private:
  const match::DiveInputData diveInputData;
};

// Only keeps his place.
class DefaultGoalkeeperIntentCommand final : public IntentCommand {
 public:
  using IntentCommand::IntentCommand;

  std::string_view ClassName() const override { return "DefaultGoalkeeperIntentCommand"; }
  std::shared_ptr<IntentCommand> CreateNextIntentCommand() override { return nullptr; }
  void RequestCommands(football::PlayerCommandQueue& commandQueue) override;
};

// Keeps his place until there is a shot, and then leaves it to the user.
class DefaultUserGoalkeeperIntentCommand final : public IntentCommand {
 public:
  using IntentCommand::IntentCommand;

  std::string_view ClassName() const override { return "DefaultUserGoalkeeperIntentCommand"; }
  std::shared_ptr<IntentCommand> CreateNextIntentCommand() override { return nullptr; }
  void RequestCommands(football::PlayerCommandQueue& commandQueue) override;
};

// Decides once for each touch of the ball whether he saves it.
class OpponentGoalkeeperIntentCommand final : public IntentCommand {
 public:
  using IntentCommand::IntentCommand;

  std::string_view ClassName() const override { return "OpponentGoalkeeperIntentCommand"; }
  std::shared_ptr<IntentCommand> CreateNextIntentCommand() override { return nullptr; }
  void RequestCommands(football::PlayerCommandQueue& commandQueue) override;

 private:
  void TrySave(football::PlayerCommandQueue& commandQueue);
  football::GoalkeeperSaveDecision CalculateGoalkeeperSaveDecision() const;

  float lastGoalkeeperSaveSolveMs = -1;
  bool isBeaten = false;  // by the shot that is under way
};

// The opponent's shot. It flies as long as the user's goalkeeping wants it.
class OpponentShootIntentCommand final : public BaseShootIntentCommand {
 public:
  OpponentShootIntentCommand(HighlightContextBase& context, match::PlayerId playerId, const ShootInputData& shoot);

  std::string_view ClassName() const override { return "OpponentShootIntentCommand"; }

 private:
  football::Range CalculatePerfectTimeRange(const football::KickDescriptor& kick) const;
};

}  // namespace match
