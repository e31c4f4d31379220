/*
 * Wraps a promised player for display and compares such players. The constructor copies the record
 * and adds the buff of the moment to the rating, which later changes of the buff don't touch.
 * FindDifferentPlayer relies on IsEqual to tell which entry of a refreshed list is new.
 */
#include "model/squad/RiggedPlayerWrapper.h"

#include "model/buffs/WeeklyBuffsModel.h"
#include "model/shop/SeasonDealWrapper.h"
#include "model/shop/ShopModel.h"

namespace model {
RiggedPlayerWrapper::RiggedPlayerWrapper(const Communication::RiggedPlayer& player)
    : playerRarity(player.playerRarity),
      positionOnPitch(player.position),
      firstName(player.firstName),
      lastName(player.lastName),
      nationalityId(player.nationalityId),
      head(player.head),
      featuredPlayerType(player.featuredPlayerType) {
  const auto& buffs = WeeklyBuffsModel::Instance();
  // Has to be known before the rating is set: with a buff of 5, a player of 70 gets 75 if his
  // nationality is buffed and stays at 70 otherwise.
  isBuffed = buffs.IsNationalityBuffed(nationalityId);
  ovr = player.ovr + (isBuffed ? buffs.BuffValue() : 0);
}

bool RiggedPlayerWrapper::IsEqual(const RiggedPlayerWrapper& other) const {
  const auto content = [](const RiggedPlayerWrapper& player) {
    return std::tie(player.ovr, player.playerRarity, player.positionOnPitch, player.firstName, player.lastName,
                    player.nationalityId, player.head, player.featuredPlayerType);
  };
  return content(*this) == content(other);
}

bool RiggedPlayerWrapper::IsFeaturedReward() const {
  return std::ranges::any_of(ShopModel::Instance().SeasonDeals(), [this](const auto& deal) {
    // Calling back() on an empty list is undefined, so deals without players are passed over
    // first.
    if (deal->featuredPlayers.empty()) return false;
    const RiggedPlayerWrapper& last = *deal->featuredPlayers.back();
    // Only the names are compared, so a different rating or rarity doesn't matter.
    return last.firstName == firstName && last.lastName == lastName;
  });
}

std::shared_ptr<const RiggedPlayerWrapper> FindDifferentPlayer(const RiggedPlayers* oldList,
                                                               const RiggedPlayers* newList) {
  if (!oldList || !newList || newList->empty()) return nullptr;
  const auto isNew = [oldList](const auto& player) {
    // With an empty old list this holds for every player, so the first of the new list is chosen.
    // Old A, B and new B, C give C.
    return std::ranges::none_of(*oldList, [&](const auto& old) { return old->IsEqual(*player); });
  };
  const auto found = std::ranges::find_if(*newList, isNew);
  return found != newList->end() ? *found : newList->front();
}

}  // namespace model
