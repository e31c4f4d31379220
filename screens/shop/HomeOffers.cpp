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

// Chooses one when its turn comes: until then the offers may have come anew, in another language.
struct NewOfferData : ui::PopupController::PopupData {
  void Show() override { OfferPopup::ShowNow(OffersModel::Instance().UnseenPopupOffers().front()); }
  bool IsValid() const override { return !OffersModel::Instance().UnseenPopupOffers().empty(); }
  bool ComesLast() const override { return true; }
};

void QueueWaitingRewards() {
  if (OffersModel::Instance().HasWaitingRewards())
    ui::PopupController::Instance().ShowPopup(std::make_shared<WaitingRewardsData>(), /*setToBeFirst=*/true);
}

void QueueNewOffers() {
  if (!HomeOffers::opensNewOffers) return;
  for (size_t i = 0; i < OffersModel::Instance().UnseenPopupOffers().size(); ++i)
    ui::PopupController::Instance().ShowPopup(std::make_shared<NewOfferData>());
}

// Their pictures first; offers without them show nowhere.
void FetchNewOffers(const std::weak_ptr<const void>& home) {
  std::vector<std::shared_ptr<core::ITask<>>> downloads;
  for (const auto& offer : OffersModel::Instance().AllActiveNotDownloadedOffers())
    downloads.push_back(offer->DownloadAllImages());
  if (downloads.empty()) return QueueNewOffers();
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
