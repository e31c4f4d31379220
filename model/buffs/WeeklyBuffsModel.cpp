#include "model/buffs/WeeklyBuffsModel.h"

#include <algorithm>

#include "communication/handlers/Shop.h"
#include "model/shop/SeasonDealWrapper.h"
#include "wire/messages/Login.h"

namespace model {
namespace {

WeeklyBuffsModel::Buff Wrap(const std::shared_ptr<Communication::BuffInformation>& buff) {
  return buff ? std::make_shared<BuffInformationWrapper>(*buff) : nullptr;
}

}  // namespace

BuffInformationWrapper::BuffInformationWrapper(const Communication::BuffInformation& buff)
    : buffType(buff.buffType),
      buffKey(buff.buffKey),
      buffValue(buff.buffValue),
      nationalities(buff.nationalities),
      ageMinimum(buff.ageMinimum),
      ageMaximum(buff.ageMaximum) {}

Communication::BuffType WeeklyBuffsModel::ActiveBuffType() const {
  return currentBuff ? currentBuff->buffType : Communication::BuffType::BUFF_UNKNOWN;
}

const std::vector<int32_t>& WeeklyBuffsModel::BuffedNationalityIds() const {
  static const std::vector<int32_t> none;
  return currentBuff ? currentBuff->nationalities : none;
}

bool WeeklyBuffsModel::IsNationalityBuffed(int32_t nationality) const {
  return std::ranges::count(BuffedNationalityIds(), nationality) > 0;
}

void WeeklyBuffsModel::UpdateData(const Communication::SeasonInformation& seasonInformation) {
  currentBuff = Wrap(seasonInformation.currentBuff);
  previousBuff = Wrap(seasonInformation.previousBuff);
  nextBuffs.clear();
  for (const auto& buff : seasonInformation.nextBuffs) nextBuffs.push_back(Wrap(buff));
  if (seasonInformation.featuredPlayers)
    seasonFeaturedPlayers = std::make_shared<SeasonFeaturedPlayersWrapper>(*seasonInformation.featuredPlayers);
  seasonEndsAt = base::DateTime::FromUnixMilliseconds(seasonInformation.seasonEndsAt);
  Hear(communication::Handlers::SeasonInfoBroadcast, &WeeklyBuffsModel::OnSeason);
  DispatchModelUpdated();
}

void WeeklyBuffsModel::InitializeWithLoginResponse(const LoginResponse& loginResponse) {
  if (!loginResponse.seasonInformation) return;
  UpdateData(*loginResponse.seasonInformation);
  firstLoginInSeason = loginResponse.firstLoginInSeason;
}

void WeeklyBuffsModel::OnSeason(const std::shared_ptr<Communication::SeasonInformation>& season) {
  if (season) UpdateData(*season);
}

}  // namespace model
