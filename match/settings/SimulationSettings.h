#pragma once

#include <string>
#include <vector>

#include "core/registry/SingletonDataAssetResources.h"
#include "match/settings/GoalkeeperSettings.h"
#include "match/settings/InterceptSettings.h"
#include "match/settings/PassingSettings.h"
#include "match/settings/ShootingSettings.h"
#include "match/settings/TackleSettings.h"
#include "platform/curves/Curve.h"
#include "wire/messages/Squad.h"

namespace match {

// How a match ends that nobody wants to play, for developers.
enum class FastMatchEndResultType : int32_t {
  Random,
  ForceWin,
  ForceDraw,
  ForceLose,
  ForceDominate,
  ForceWrecked,
  ExpectedOutcome
};

constexpr auto EnumNames(FastMatchEndResultType) {
  using enum FastMatchEndResultType;
  return std::to_array<base::EnumName<FastMatchEndResultType>>({{Random, "Random"},
                                                                {ForceWin, "ForceWin"},
                                                                {ForceDraw, "ForceDraw"},
                                                                {ForceLose, "ForceLose"},
                                                                {ForceDominate, "ForceDominate"},
                                                                {ForceWrecked, "ForceWrecked"},
                                                                {ExpectedOutcome, "ExpectedOutcome"}});
}

// Tuning and switches of the match, from assets/Settings/SimulationSettings.json. Developers' screens change them while
// the game runs; the file stays.
struct SimulationSettings : core::SingletonDataAssetResources<SimulationSettings> {
  ShootingSettings shootingSettings;
  PassingSettings passingSettings;
  InterceptSettings interceptSettings;
  TackleSettings tackleSettings;
  GoalkeeperSettings goalkeeperSettings;
  float globalFETimescale = 1;                // of the football engine
  bool enableSinglePassAndShootMode = false;  // one pass, and then only shots
  bool isUserTestVersion = false;             // the game for play tests
  bool enableMatchChancesIntro = true;
  std::vector<Communication::SquadFormation> enabledFormations;  // that the squad screen offers
  int32_t numberOfMatchHints = 0;                                // that the versus screen chooses from
  int32_t tooltipDurationInSeconds = 3;
  bool enableDebugButtons = false;
  bool isFastMatch = false;
  FastMatchEndResultType fastMatchEndResult = FastMatchEndResultType::Random;
  bool shouldDisplayClick = false;
  float tapToPassTargetRadius = 1.5f;  // metres
  float penaltyShootingDuration = 0;   // seconds
  float indicatorOffset = 2.2f;        // metres above a player's feet
  bool fetchTutorialScenariosFromServer = false;
  platform::Curve shootPowerToCameraOffset;
  platform::Curve vodaRarezedaBallCurve;        // how the card clash's ball rises and falls, on a way from 0 to 1
  platform::Curve vodaRarezedaBallHeightCurve;  // how high it flies over so many scaled pixels

  // --- Nothing reads these; stored files may have them
  bool enableTestStatsMode = false;
  bool simulateNotch = false;
  std::string fakeUserId;
  float delayServerResponseInSeconds = 0;
  int32_t matchSeed = -1;
  float playerHealthIconMinAlpha = 0;

  static void Describe(base::Description<SimulationSettings>& type);
};

}  // namespace match
