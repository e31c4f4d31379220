#pragma once

#include "football/match/ActionOptions.h"
#include "football/match/MatchPassContext.h"

// The kicks that the pass context follows. What is missing in a kick that was read anew is missing for good: only whole
// kicks are buffered.
namespace football {

class PassData final : public IKickData {
 public:
  std::shared_ptr<PassOption> passOption;
  FootballPlayer* passer = nullptr;
  FootballPlayer* receiver = nullptr;

  PassData() = default;
  // Throws where something is missing.
  PassData(FootballPlayer* passer, FootballPlayer* receiver, std::shared_ptr<PassOption> passOption);

  // As long as the receiver goes for the ball, and before the kick the passer too.
  bool IsValid() const override;
  bool IsHighBall() const override { return IsHighPass(passOption->passType); }
  std::shared_ptr<FootballerAnimationQueryResult> KickResult() const override { return passOption->kickQueryResult; }
  void SetKickResult(std::shared_ptr<FootballerAnimationQueryResult> value) override {
    passOption->kickQueryResult = std::move(value);
  }
  float KickTime() const override { return passOption->KickTime(); }

  const std::shared_ptr<FootballerAnimationQueryResult>& ReceiverResult() const {
    return passOption->receiveQueryResult;
  }
  float ReceiveTime() const { return passOption->RecieveTime(); }
  float PassDuration() const { return passOption->PassDuration(); }
  FootballPlayer* Interceptor() const;  // none where nobody is expected to
  const std::optional<football::BallPathEnvelope>& BallPathEnvelope() const {
    return passOption->kickQueryResult->ballPathEnvelope;
  }

  std::string ToString() const;

  std::string_view ClassName() const override { return "PassData"; }
  void VisitFields(StateFields& fields) override;
};

class ShootData final : public IKickData {
 public:
  std::shared_ptr<FootballerAnimationQueryResult> kickResult;
  FootballPlayer* player = nullptr;
  float kickDecisionTime = 0;  // of the match

  ShootData() = default;
  ShootData(FootballPlayer* player, std::shared_ptr<FootballerAnimationQueryResult> kickResult, float kickDecisionTime)
      : kickResult(std::move(kickResult)), player(player), kickDecisionTime(kickDecisionTime) {}

  // Before the kick while he goes for it, and then as long as the ball moves towards the goal.
  bool IsValid() const override;
  bool IsHighBall() const override { return true; }
  std::shared_ptr<FootballerAnimationQueryResult> KickResult() const override { return kickResult; }
  void SetKickResult(std::shared_ptr<FootballerAnimationQueryResult> value) override { kickResult = std::move(value); }
  float KickTime() const override { return kickResult->CompletionTime(); }

  int32_t TeamId() const;
  const std::shared_ptr<DravelFootballerAnimationCommand>& KickCommand() const { return kickResult->command; }

  std::string ToString() const;

  std::string_view ClassName() const override { return "ShootData"; }
  void VisitFields(StateFields& fields) override;
};

}  // namespace football
