#include "model/trophyroad/TrophyRoadUtils.h"

#include "base/Checked.h"
#include "model/packs/PackModel.h"
#include "model/popups/PopupFor.h"
#include "model/squad/PlayerDataWrapper.h"
#include "model/squad/WrapPlayer.h"
#include "model/training/TrainingModel.h"
#include "platform/device/Guid.h"
#include "wire/messages/Wallet.h"

namespace model {
namespace {

using Communication::GainedRewardContent;
using Communication::GainedRewardContent_RewardType;

void OpenPack(const Communication::PackContentInfo& pack) {
  PackModel::TrackPackAction(pack, PackModel::PackActionType::TR_REWARD, platform::NewGuid());
  OpenPopupFor(PackOpening{.data = std::make_shared<PackOpeningData>(PackContentInfoWrapper(pack))});
}

// Those without what their type promises give nothing.
void Add(const GainedRewardContent& content, PackOpeningData& data) {
  switch (content.type) {
    case GainedRewardContent_RewardType::TrainingXp:
      if (content.trainingXp) data.trainingXpItems.push_back(std::make_shared<TrainingXpWrapper>(*content.trainingXp));
      return;
    case GainedRewardContent_RewardType::PlayerXp:
      if (content.playerXp)
        data.specificPlayerTrainingXp.push_back(std::make_shared<SpecificPlayerTrainingXpWrapper>(*content.playerXp));
      return;
    case GainedRewardContent_RewardType::Player:
      if (content.player) data.players.push_back(WrapPlayer(content.player));
      return;
    case GainedRewardContent_RewardType::Pack:
      if (content.pack) OpenPack(*content.pack);
      return;
    case GainedRewardContent_RewardType::TrainingSession:
      if (content.trainingSession)
        data.trainingSessions.push_back(std::make_shared<TrainingSessionWrapper>(*content.trainingSession));
      return;
    case GainedRewardContent_RewardType::Currency:
      if (!content.wallet) return;
      data.softCurrency += content.wallet->softCurrency;
      data.hardCurrency += content.wallet->hardCurrency;
      return;
    default: return;  // what other screens show
  }
}

}  // namespace

std::shared_ptr<const PackOpeningData> TrophyRoadUtils::CreatePackOpeningData(
    const std::shared_ptr<Communication::GainedRewardInfo>& gainedReward,
    std::shared_ptr<Communication::TrophyRoadStadium> stadium) {
  if (!gainedReward) return nullptr;
  auto data = std::make_shared<PackOpeningData>();
  for (const auto& content : gainedReward->contents) Add(*content, *data);
  data->stadium = std::move(stadium);
  const bool hasNothing = data->softCurrency <= 0 && data->hardCurrency <= 0 && data->trainingXpItems.empty() &&
                          data->players.empty() && data->specificPlayerTrainingXp.empty() &&
                          data->trainingSessions.empty() && !data->stadium;
  return hasNothing ? nullptr : data;
}

}  // namespace model
