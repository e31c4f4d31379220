#pragma once

#include "football/match/PitchDeploymentData.h"
#include "tools/scenarios/IntegrationTest.h"

namespace football {

// Puts a situation onto the pitch. The players' controllers are made anew each time; they belong to the situation.
class IntegrationTestEngineDeploymentProvider final : public PitchDeploymentProvider {
 public:
  explicit IntegrationTestEngineDeploymentProvider(std::shared_ptr<IntegrationTest> integrationTest)
      : integrationTest(std::move(integrationTest)) {}

  PitchDeploymentData BuildDeploymentData(FootballMatchContext& context) override;

 private:
  const std::shared_ptr<IntegrationTest> integrationTest;
};

}  // namespace football
