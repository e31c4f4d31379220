#include "screens/shop/HomeOffers.h"

#include "core/TaskChain.h"
#include "model/shop/OffersModel.h"
#include "screens/shop/OfferPopup.h"
#include "ui/overlays/PopupController.h"

namespace screens {
namespace {

using model::OffersModel;

struct WaitingRewardsData : ui::PopupController::PopupData {
  void Show() override { OffersModel::Instance().ShowWaitingRewards(); }
  bool IsValid() const override { return OffersModel::Instance().HasWaitingRewards(); }
};

// Looks for it when its turn comes: until then the offers may have come anew, in another language.
struct OfferOfTheDayData : ui::PopupController::PopupData {
  void Show() override { OfferPopup::ShowNow(OffersModel::Instance().OfferOfTheDay()); }
  bool IsValid() const override { return OffersModel::Instance().OfferOfTheDay() != nullptr; }
  bool ComesLast() const override { return true; }
};

void QueueWaitingRewards() {
  if (OffersModel::Instance().HasWaitingRewards())
    ui::PopupController::Instance().ShowPopup(std::make_shared<WaitingRewardsData>(), /*setToBeFirst=*/true);
}

void QueueOfferOfTheDay() {
  if (HomeOffers::opensNewOffers && OffersModel::Instance().OfferOfTheDay())
    ui::PopupController::Instance().ShowPopup(std::make_shared<OfferOfTheDayData>());
}

// Their pictures first; offers without them show nowhere.
void FetchNewOffers(const std::weak_ptr<const void>& home) {
  std::vector<std::shared_ptr<core::ITask<>>> downloads;
  for (const auto& offer : OffersModel::Instance().AllActiveNotDownloadedOffers())
    downloads.push_back(offer->DownloadAllImages());
  if (downloads.empty()) return QueueOfferOfTheDay();
  core::Tasks::WhenAll(downloads)->OnSuccess(
      base::WhileAlive<>(home, [] { OffersModel::Instance().OfferUpdated.Dispatch(); }));
}

}  // namespace

void HomeOffers::Start(ui::Control& home) {
  const std::weak_ptr<const void> life = home.weak_from_this();
  auto& offers = OffersModel::Instance();
  home.SafeSubscribe(offers.OfferUpdated, [life] { FetchNewOffers(life); });
  home.SafeSubscribe(offers.OfferPurchased, [](const auto&) { QueueWaitingRewards(); });
  QueueWaitingRewards();
  FetchNewOffers(life);
}

}  // namespace screens
