#include "model/shop/OfferInfo.h"

#include <algorithm>

#include "communication/settings/OptionalModulesSettings.h"
#include "content/text/QvLocalization.h"
#include "core/QvTime.h"
#include "core/TaskChain.h"
#include "core/storage/PlayerPrefVariables.h"
#include "model/texts/TimeUtilsKx.h"

namespace model {
namespace {

core::PlayerPrefsVariable<int64_t>& SeenMark(int32_t offerId) {
  return core::PlayerPrefVariables::GetLong("OfferInfo_" + std::to_string(offerId));
}

bool IsRecent(core::PlayerPrefsVariable<int64_t>& mark) {
  if (!mark.HasValue()) return false;
  const auto* const settings = communication::OptionalModulesSettingsClean::I();
  const int64_t delay =
      settings ? settings->offerPopupDelay : communication::OptionalModulesSettingsClean().offerPopupDelay;
  const int64_t age = core::QvTime::UtcNow().ToUnixMilliseconds() - mark.Value();
  return age >= 0 && age < delay;  // a mark from the future was set while the device's date was ahead
}

}  // namespace

const std::string& OfferInfo::Localization(const std::string& key) const {
  static const std::string none;
  const auto found = localizations.find(key);
  return found == localizations.end() ? none : found->second;
}

bool OfferInfo::HasExpired() const { return core::QvTime::UtcNow() >= endTime; }

int32_t OfferInfo::TotalPiecesBought() const {
  return int32_t(std::ranges::count(purchaseItemList, true, &PurchaseItem::isBought));
}

const PurchaseItem* OfferInfo::NextAvailablePurchaseItem() const {
  const auto found = std::ranges::find(purchaseItemList, false, &PurchaseItem::isBought);
  return found == purchaseItemList.end() ? nullptr : &*found;
}

bool OfferInfo::IsSeen() const { return offerId != 0 && IsRecent(SeenMark(offerId)); }

void OfferInfo::SetIsSeen(bool value) {
  auto& mark = SeenMark(offerId);
  if (!value) return mark.DeleteKey();
  if (!IsRecent(mark)) mark.SetValue(core::QvTime::UtcNow().ToUnixMilliseconds());
}

std::shared_ptr<core::ITask<>> OfferInfo::DownloadAllImages() {
  std::vector<std::shared_ptr<core::ITask<>>> downloads;
  for (const std::string& url : AllImageUrls()) downloads.push_back(content::DownloadManager::I()->Download(url));
  const auto all = core::Tasks::WhenAll(downloads);
  all->OnSuccess([isDownloaded = imagesDownloaded] { *isDownloaded = true; });
  return all;
}

std::string OfferInfoExtensions::GetOfferEndsInTimeString(const OfferInfo& offerInfo) {
  const base::TimeSpan left = offerInfo.endTime - core::QvTime::UtcNow();
  return content::QvLocalization::Get("Offers_OfferEndsLabel",
                                      "<b>" + TimeUtilsKx::GetRemainingTimeInDaysOrColonSeparated(left) + "</b>");
}

bool StandardOfferInfo::IsTeamUpgrade() const {
  return std::ranges::any_of(clientConfig.rewards, [](const RewardItem& reward) { return reward.teamOvr.has_value(); });
}

void StandardOfferInfo::FillMissingInfo(const std::vector<communication::TokenOffer>& tokenOffers) {
  TakeProduct(tokenOffers);
  endTime = core::QvTime::UtcNow() + base::TimeSpan{secondsUntilEnd * base::TicksPerSecond};
}

void StandardOfferInfo::TakeProduct(const std::vector<communication::TokenOffer>& tokenOffers) {
  const auto sold = std::ranges::find(tokenOffers, clientConfig.productId, &communication::TokenOffer::productId);
  inAppPurchase = sold == tokenOffers.end() ? std::nullopt : std::optional(*sold);
}

std::set<std::string> StandardOfferInfo::AllImageUrls() const {
  const OfferImages& images = clientConfig.images;
  std::set<std::string> urls = {images.shopBackground.path, images.homeScreenBackground.path,
                                images.popupBackground.path};
  urls.erase("");
  return urls;
}

bool StandardOfferInfo::IsIn(const char* channel) const {
  return std::ranges::count(clientConfig.visibilityChannels, channel) > 0;
}

void Describe(base::Description<PurchaseItem>& type) {
  type.Name("PurchaseItem").Field<&PurchaseItem::dealItemId>("DealItemId").Field<&PurchaseItem::isBought>("IsBought");
}

void Describe(base::Description<OfferInfo>& type) {
  using Self = OfferInfo;
  type.Name("OfferInfo").Field<&Self::campaignId>("CampaignId").Field<&Self::offerId>("OfferId");
  type.Field<&Self::reason>("Reason").Field<&Self::secondsUntilEnd>("SecondsUntilEnd");
  type.Field<&Self::purchaseItemList>("PurchaseItemList").Field<&Self::localizations>("Localizations");
  type.Field<&Self::trackingData>("TrackingData");
}

void Describe(base::Description<OfferImages::Image>& type) {
  type.Name("OfferImages.Image").Field<&OfferImages::Image::path>("path");
}

void Describe(base::Description<OfferImages>& type) {
  type.Name("OfferImages").Field<&OfferImages::popupBackground>("PopupBackground");
  type.Field<&OfferImages::shopBackground>("ShopBackground");
  type.Field<&OfferImages::homeScreenBackground>("HomeScreenBackground");
}

void Describe(base::Description<StandardClientConfig>& type) {
  using Self = StandardClientConfig;
  type.Name("StandardClientConfig").Field<&Self::orderPriority>("OrderPriority").Field<&Self::viewType>("ViewType");
  type.Field<&Self::visibilityChannels>("VisibilityChannels").Field<&Self::productId>("ProductId");
  type.Field<&Self::rewards>("Rewards").Field<&Self::images>("Images");
}

void Describe(base::Description<StandardOfferInfo>& type) {
  type.Name("StandardOfferInfo").Base<OfferInfo>().Field<&StandardOfferInfo::clientConfig>("ClientConfig");
}

}  // namespace model
