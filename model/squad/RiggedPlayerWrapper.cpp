#include "model/squad/RiggedPlayerWrapper.h"

#include "core/helpers/ListExtensions.h"
#include "model/state/UserStateModel.h"

namespace model {
namespace {

const Communication::CleanLoginResponse& LoginResponse() {
  static const Communication::CleanLoginResponse None;
  const auto& login = UserStateModel::Instance().LastLoginResponse();
  return login ? *login : None;
}

// What the buff of the week adds to players of that nationality; none where it doesn't concern them.
std::optional<int32_t> BuffOfNationality(int32_t nationality) {
  const auto& season = LoginResponse().seasonInformation;
  if (!season || !season->currentBuff || core::IndexOf(season->currentBuff->nationalities, nationality) < 0)
    return std::nullopt;
  return season->currentBuff->buffValue;
}

}  // namespace

RiggedPlayerWrapper::RiggedPlayerWrapper(const Communication::RiggedPlayer& player)
    : playerRarity(player.playerRarity),
      positionOnPitch(player.position),
      firstName(player.firstName),
      lastName(player.lastName),
      nationalityId(player.nationalityId),
      head(player.head),
      featuredPlayerType(player.featuredPlayerType) {
  const auto buff = BuffOfNationality(nationalityId);
  isBuffed = buff.has_value();
  ovr = player.ovr + buff.value_or(0);
}

bool RiggedPlayerWrapper::IsEqual(const RiggedPlayerWrapper& other) const {
  const auto content = [](const RiggedPlayerWrapper& player) {
    return std::tie(player.ovr, player.playerRarity, player.positionOnPitch, player.firstName, player.lastName,
                    player.nationalityId, player.head, player.featuredPlayerType);
  };
  return content(*this) == content(other);
}

bool RiggedPlayerWrapper::IsFeaturedReward() const {
  const auto& shop = LoginResponse().shopData;
  return shop && std::ranges::any_of(shop->seasonDeal, [this](const auto& deal) {
           if (deal->featuredPlayers.empty()) return false;
           const auto& last = *deal->featuredPlayers.back();
           return last.firstName == firstName && last.lastName == lastName;
         });
}

std::shared_ptr<const RiggedPlayerWrapper> FindDifferentPlayer(const RiggedPlayers* oldList,
                                                               const RiggedPlayers* newList) {
  if (!oldList || !newList || newList->empty()) return nullptr;
  const auto isNew = [oldList](const auto& player) {
    return std::ranges::none_of(*oldList, [&](const auto& old) { return old->IsEqual(*player); });
  };
  const auto found = std::ranges::find_if(*newList, isNew);
  return found != newList->end() ? *found : newList->front();
}

}  // namespace model
