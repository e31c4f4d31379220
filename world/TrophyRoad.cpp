#include "world/TrophyRoad.h"

#include "wire/messages/Packs.h"
#include "wire/messages/Rewards.h"
#include "wire/messages/Training.h"
#include "wire/messages/Users.h"
#include "world/Packs.h"
#include "world/Rewards.h"
#include "world/Stars.h"

namespace Communication::world {

std::shared_ptr<TrophyRoadSettings> TrophyRoad() {
  const auto road = New<TrophyRoadSettings>();
  const auto milestone = [&](int64_t fans, std::shared_ptr<RewardContent> reward, int32_t stadium = 0) {
    road->milestones.push_back(New<TrophyRoadMilestone>({.fans = fans, .rewards = {std::move(reward)}}));
    if (stadium > 0) road->milestones.back()->stadium = New<TrophyRoadStadium>({.level = stadium});
  };
  milestone(0, SoftCurrency(1'000), 1);
  road->milestones.back()->rewards.push_back(Feature(NewFeatureType::LeagueFeature));  // from the first day on
  milestone(150, Feature(NewFeatureType::TransferCenterFeature));  // three victories don't open it yet
  milestone(250, XpCard(TrainingXp::TrainingXpType::General, TrainingXp::TrainingXpAmount::Xp200));
  milestone(500, HardCurrency(15), 2);
  milestone(900, SomePlayer(58));
  milestone(1'500, Feature(NewFeatureType::CupFeature), 3);
  road->milestones.back()->rewards.push_back(SomePlayer(62));
  milestone(2'200, Sessions(TrainingSession::Type::Basic, 3));
  milestone(3'000, HardCurrency(35), 4);  // the champions league opens to those who finish high in the league
  milestone(4'200, Pack(PackInfo::PackType::ShopGold, 2));
  for (int32_t level = 5; level <= 10; ++level) {
    const int64_t fans = 1'250 * int64_t(level) * (level - 1) / 4;
    milestone(fans, Pack(PackInfo::PackType::ShopGold, level), level);
    if (level % 2 == 0) road->milestones.back()->rewards.push_back(SomePlayer(40 + 5 * level));
    milestone(fans + 600 * level / 2, HardCurrency(10 * level));
  }
  const auto legend = Star("Teodor", "Valmarin", 42, PositionOnPitch::AMC, "27", 92);
  milestone(road->milestones.back()->fans + 5'000, Signing(legend));
  return road;
}

}  // namespace Communication::world
