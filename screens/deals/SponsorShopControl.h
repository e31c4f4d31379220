#pragma once

#include "model/shop/SponsorsModel.h"
#include "screens/deals/SponsorDayRewardRenderer.h"

namespace screens {

// What sponsors pay: the days of the deal that runs, of which today's can be claimed, or an invitation to sign one.
//
//   const auto& model = model::SponsorsModel::Instance();
//   panel->SetData(SponsorShopControl::SponsorShopControlData{model.SponsorDeals(), model.ActiveDeal()});
class SponsorShopControl : public ui::DataControl {
 public:
  struct SponsorShopControlData {
    std::vector<std::shared_ptr<model::SponsorsDealWrapper>> deals;  // on offer; that which runs is among them
    std::shared_ptr<model::ActiveSponsorDealWrapper> activeDeal;     // or none

    std::shared_ptr<model::SponsorsDealWrapper> ActiveTerms() const;  // none where they aren't known
  };

  static void Describe(base::Description<SponsorShopControl>& type);

  // What became of the popup that the invitation opened.
  base::Event<> DealSigned, DealCanceled;

 protected:
  void OnStart() override;
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  using Day = std::shared_ptr<SponsorDayRewardRenderer>;

  const SponsorShopControlData& SponsorData() const { return ui::GetData<SponsorShopControlData>(Data()); }
  std::array<Day, 4> DedicationDays() const;
  void ShowStableIncome(const model::SponsorsDealWrapper& terms, const model::ActiveSponsorDealWrapper& deal);
  void ShowExtraDedication(const model::SponsorsDealWrapper& terms, const model::ActiveSponsorDealWrapper& deal);
  void OnSignClick();
  void OnClaimClick(ui::Control& day);

  std::shared_ptr<ui::Group> content, notSignedGroup, stableIncomeGroup, extraDedicationGroup, signTomorrowGroup;
  std::shared_ptr<ui::Image> background;
  std::shared_ptr<ui::Label> stableIncomeDays, extraDedicationDays;
  Day stableIncomeDay1Reward, stableIncomeDay2Reward;
  Day extraDedicationDay1Reward, extraDedicationDay2Reward, extraDedicationDay3Reward, extraDedicationDay4Reward;
  bool isClaiming = false;
};

}  // namespace screens
