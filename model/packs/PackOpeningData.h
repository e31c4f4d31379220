#pragma once

#include "base/Callback.h"
#include "model/packs/PackWrappers.h"
#include "wire/messages/TrophyRoad.h"

namespace model {

// All that the opening of a pack shows.
struct PackOpeningData {
  PackOpeningData() = default;  // to be filled by hand, for rewards that come from no pack
  // Without chances, the pack promised no player. Of several packs that are opened in a row, so many remain.
  explicit PackOpeningData(const PackContentInfoWrapper& content, const PackChancesWrapper* chances = nullptr,
                           bool ignoreRewardsAtEnd = false, int32_t remainingMultiplePacksCount = -1);

  std::string title;        // the pack's name
  std::string description;  // its level
  Communication::PackInfo_PackType packType = Communication::PackInfo_PackType::Invalid;
  int32_t level = 0;
  int64_t softCurrency = 0;
  int64_t hardCurrency = 0;
  int64_t staminaBoosters = 0;
  std::vector<std::shared_ptr<TrainingXpWrapper>> trainingXpItems;
  std::vector<std::shared_ptr<PlayerDataWrapper>> players;
  std::vector<std::shared_ptr<SpecificPlayerTrainingXpWrapper>> specificPlayerTrainingXp;
  std::vector<std::shared_ptr<TrainingSessionWrapper>> trainingSessions;
  std::shared_ptr<Communication::TrophyRoadStadium> stadium;  // that the rewards unlock, or null
  int32_t newPlayerMinOvr = 0;                                // promised
  Communication::PlayerRarity playerRarity = Communication::PlayerRarity::Bronze;
  int32_t megaPackIndex = 0;  // packs that remain; -1 for a single one
  bool ignoreRewardsAtEnd = false;
};

// Opened with OpenPopupFor.
struct PackOpening {
  std::shared_ptr<const PackOpeningData> data;
  base::Callback<void()> onClose = {};
};

}  // namespace model
