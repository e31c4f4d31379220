#pragma once

#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "football/ai/AIDifficulty.h"
#include "football/ai/ProxyAiSettings.h"

namespace platform {
class Assets;
}

namespace football {

// What teams play by, as the game ships with it: files of JSON in which people tune them.
//
//   config.proxyAiSettings = &AIAssets::I().DefaultProxyAiSettings();
//   config.humanTeamAIDifficulty = config.aITeamAIDifficulty = &AIAssets::I().GetAiVsAIDifficulty();
//
// Each file is read once and shared by all who ask. A missing one is reported, and what the code builds stands in.
// Matches refer to what it holds, so it outlives them. Before matches begin in several threads, one asks for all that
// they need.
class AIAssets {
 public:
  explicit AIAssets(const platform::Assets& files) : files(files) {}
  static AIAssets& I();  // those of the running game

  const ProxyAiSettings& DefaultProxyAiSettings();  // Settings/DefaultProxyAiSettings
  // The same for matches whose scenes are steered, with what Settings/RiggingProxyAiSettings names: nobody tackles who
  // has the ball there, so he runs at the opponents.
  const ProxyAiSettings& RiggingProxyAiSettings();
  // The same for highlights: few players meet there in little room, and the user is to get his shot away.
  const ProxyAiSettings& HighlightProxyAiSettings();
  const AIDifficulty& GetAiDifficultyByName(const std::string& name);  // AILevels/NAME
  const AIDifficulty& GetAiVsAIDifficulty() { return GetAiDifficultyByName("ai_vs_ai"); }
  std::shared_ptr<const TacticalInfluenceConfig> LoadTacticalInfluence(const std::string& name);  // TacticalConfig/NAME
  std::shared_ptr<const TacticalInfluenceConfig> LoadDefaultTacticalInfluence() {
    return LoadTacticalInfluence("NeutralMentalityConfig");
  }
  // Those with which matches are played one after the other, to measure how good teams are.
  std::vector<std::pair<std::string, const AIDifficulty*>> LoadHeadlessConfigs();

 private:
  const platform::Assets& files;
  std::unique_ptr<ProxyAiSettings> settings;
  std::unique_ptr<ProxyAiSettings> riggingSettings;
  std::unique_ptr<ProxyAiSettings> highlightSettings;
  std::map<std::string, AIDifficulty> difficulties;
  std::map<std::string, std::shared_ptr<const TacticalInfluenceConfig>> tacticalInfluences;
};

}  // namespace football
