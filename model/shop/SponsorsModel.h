#pragma once

#include <optional>

#include "model/state/GameModel.h"

namespace Communication {
struct ActiveSponsorDeal;
struct SponsorDeal;
}  // namespace Communication

namespace model {

// A deal that a sponsor offers. All amounts are tokens.
struct SponsorsDealWrapper {
  explicit SponsorsDealWrapper(const Communication::SponsorDeal& deal);

  int32_t id;
  int32_t tokensOnSign;
  int32_t tokensToClaimDaily;            // with a login bonus
  int32_t tokensAutoClaimedDaily;        // without one
  int32_t consecutiveLoginBonus;         // on the day that completes the run
  int32_t daysInRowForConsecutiveBonus;  // 0 without a login bonus
  int32_t duration;                      // in days

  bool HasLoginBonus() const { return daysInRowForConsecutiveBonus > 0; }
};

// The deal that the user has signed.
struct ActiveSponsorDealWrapper {
  explicit ActiveSponsorDealWrapper(const Communication::ActiveSponsorDeal& deal);

  int32_t id;
  int32_t daysLoggedInConsecutive;
  int32_t daysRemaining;
  bool hasClaimedRewardToday;
};

// Deals with sponsors: one at a time, which pays when it is signed and once a day. Callbacks run once; they get false
// where nothing was signed or claimed.
class SponsorsModel : public GameModel<SponsorsModel> {
 public:
  static constexpr int32_t NothingToClaim = -1;

  std::vector<std::shared_ptr<SponsorsDealWrapper>> SponsorDeals() const { return sponsorDeals; }
  std::shared_ptr<ActiveSponsorDealWrapper> ActiveDeal() const { return activeDeal; }  // none before one is signed

  bool CanSignSponsor() const { return !activeDeal && !sponsorDeals.empty(); }
  bool CanClaimToday() const { return activeDeal && !activeDeal->hasClaimedRewardToday; }
  int32_t TokensToClaimToday() const;

  void SignSponsorDeal(int32_t sponsorDealId, base::Callback<void(bool isSigned)> callback = {});
  void ClaimSponsorReward(int32_t sponsorDealId, base::Callback<void(bool isClaimed)> callback = {});

  // For developers, on this device only.
  static void UpdateActiveDeal(int32_t id, int32_t daysRemaining, int32_t daysInRow, bool hasClaimed);

  void InitializeWithLoginResponse(const LoginResponse& loginResponse) override;
  void Subscribe() override;

 private:
  void SetActiveDeal(const std::shared_ptr<Communication::ActiveSponsorDeal>& deal);
  void OnSponsorshipUpdated(const std::shared_ptr<Communication::ActiveSponsorDeal>& deal);

  std::vector<std::shared_ptr<SponsorsDealWrapper>> sponsorDeals;
  std::shared_ptr<ActiveSponsorDealWrapper> activeDeal;
};

}  // namespace model
