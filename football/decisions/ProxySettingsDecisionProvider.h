/*
 * Answers each question about a goalkeeper's save with the outcome, contact and deflection that
 * the settings hold at that moment.
 */
#pragma once

#include "football/ai/ProxyAiSettings.h"
#include "football/match/GoalkeeperSaveDecision.h"

namespace football {

// What the settings want to come of saves.
class ProxySettingsDecisionProvider final : public IDecisionProvider {
 public:
  explicit ProxySettingsDecisionProvider(const ProxyAiSettings& settings) : settings(settings) {}

  GoalkeeperSaveDecision GetGoalkeeperSaveDecision() override {
    return {.shouldFakeOutcome = settings.goalkeeperFakeDecision,
            .fakedOutcome = settings.goalkeeperDefendOutcome,
            .fakedContactType = settings.goalkeeperFakeBallContactType,
            .fakedDeflectType = settings.goalkeeperFakeDeflectType};
  }

 private:
  // Held by reference: the settings must outlive this provider, and a change to them shows in the
  // next decision.
  const ProxyAiSettings& settings;
};

}  // namespace football
