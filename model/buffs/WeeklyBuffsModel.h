#pragma once

#include "base/DateTime.h"
#include "model/state/GameModel.h"
#include "wire/messages/Players.h"
#include "wire/messages/SeasonDeals.h"

namespace model {

struct SeasonFeaturedPlayersWrapper;

// For a week, players of some nationalities or ages play better.
struct BuffInformationWrapper {
  explicit BuffInformationWrapper(const Communication::BuffInformation& buff);

  Communication::BuffType buffType;
  std::string buffKey;
  int32_t buffValue;  // points that their rating gains
  std::vector<int32_t> nationalities;
  int32_t ageMinimum;  // both included
  int32_t ageMaximum;
};

// What the season has in store. ModelUpdated tells of a new week.
class WeeklyBuffsModel : public GameModel<WeeklyBuffsModel> {
 public:
  using Buff = std::shared_ptr<const BuffInformationWrapper>;

  const Buff& CurrentBuff() const { return currentBuff; }  // null for none, as the next
  const Buff& PreviousBuff() const { return previousBuff; }
  const std::vector<Buff>& NextBuffs() const { return nextBuffs; }
  const std::shared_ptr<const SeasonFeaturedPlayersWrapper>& SeasonFeaturedPlayers() const {
    return seasonFeaturedPlayers;
  }
  bool FirstLoginInSeason() const { return firstLoginInSeason; }  // until the user is welcomed
  void MarkSeasonAsSeen() { firstLoginInSeason = false; }
  base::DateTime SeasonEndsAt() const { return seasonEndsAt; }  // UTC

  // Of the current buff. Without one: unknown, none and 0.
  bool BuffActive() const { return currentBuff != nullptr; }
  Communication::BuffType ActiveBuffType() const;
  const std::vector<int32_t>& BuffedNationalityIds() const;
  int32_t BuffValue() const { return currentBuff ? currentBuff->buffValue : 0; }
  int32_t AgeMinimum() const { return currentBuff ? currentBuff->ageMinimum : 0; }
  int32_t AgeMaximum() const { return currentBuff ? currentBuff->ageMaximum : 0; }
  bool IsNationalityBuffed(int32_t nationality) const;  // whatever the buff's type

  void UpdateData(const Communication::SeasonInformation& seasonInformation);

  void InitializeWithLoginResponse(const LoginResponse& loginResponse) override;

 private:
  void OnSeason(const std::shared_ptr<Communication::SeasonInformation>& season);

  Buff currentBuff;
  Buff previousBuff;
  std::vector<Buff> nextBuffs;
  std::shared_ptr<const SeasonFeaturedPlayersWrapper> seasonFeaturedPlayers;
  bool firstLoginInSeason = false;
  base::DateTime seasonEndsAt;
};

}  // namespace model
