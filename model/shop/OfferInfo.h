#pragma once

#include <set>

#include "base/DateTime.h"
#include "communication/settings/TokenOffer.h"
#include "content/download/DownloadManager.h"
#include "core/json/JsonData.h"
#include "model/shop/RewardItem.h"

namespace model {

// Offers are sold in pieces, one after the other.
struct PurchaseItem {
  std::string dealItemId;  // by which store and server know the piece
  bool isBought = false;
};
void Describe(base::Description<PurchaseItem>& type);

// A special offer, paid for with real money.
class OfferInfo {
 public:
  virtual ~OfferInfo() = default;

  int32_t campaignId = 0;
  int32_t offerId = 0;
  std::string reason;
  int64_t secondsUntilEnd = 0;  // when it came
  std::vector<PurchaseItem> purchaseItemList;
  std::map<std::string, std::string> localizations;  // the offer's own texts, by the keys of OffersModel
  std::map<std::string, core::JsonData> trackingData;

  base::DateTime endTime;                                  // UTC
  std::optional<communication::TokenOffer> inAppPurchase;  // what the store sells for it; none where it doesn't
  int32_t batch = 0;                                       // how many lists came before that in which it was new

  // A text of the offer, empty where it has none.
  const std::string& Localization(const std::string& key) const;

  bool HasExpired() const;
  bool HasAllInfo() const { return inAppPurchase && inAppPurchase->HasPrice(); }
  int32_t TotalPieces() const { return int32_t(purchaseItemList.size()); }
  int32_t TotalPiecesBought() const;
  bool IsBought() const { return TotalPiecesBought() == TotalPieces(); }
  const PurchaseItem* NextAvailablePurchaseItem() const;  // null when all are bought

  // Whether its popup has opened within the last day. Setting it again within that time doesn't prolong it.
  bool IsSeen() const;
  void SetIsSeen(bool value);

  bool ImagesDownloaded() const { return *imagesDownloaded; }
  void ShareImagesOf(const OfferInfo& other) { imagesDownloaded = other.imagesDownloaded; }
  std::shared_ptr<core::ITask<>> DownloadAllImages();

  virtual int32_t Priority() const { return 0; }  // lower ones come first
  virtual void FillMissingInfo(const std::vector<communication::TokenOffer>& tokenOffers) = 0;

 protected:
  virtual std::set<std::string> AllImageUrls() const = 0;

 private:
  std::shared_ptr<bool> imagesDownloaded = std::make_shared<bool>(false);  // downloads may outlive the offer
};
void Describe(base::Description<OfferInfo>& type);

struct OfferInfoExtensions {
  static std::string GetOfferEndsInTimeString(const OfferInfo& offerInfo);  // "Ends in 3:59:12"
};

struct OfferImages {
  struct Image {
    std::string path;  // where to download it
  };
  Image popupBackground;
  Image shopBackground;
  Image homeScreenBackground;
};
void Describe(base::Description<OfferImages::Image>& type);
void Describe(base::Description<OfferImages>& type);

// What a standard offer gives, and how it shows.
struct StandardClientConfig {
  static constexpr const char* SIMPLE_VIEW_TYPE = "simple";
  static constexpr const char* TEAM_UPGRADE_VIEW_TYPE = "team-upgrade";
  static constexpr const char* VISIBILITY_POPUP = "popup";
  static constexpr const char* VISIBILITY_SHOP = "shop";
  static constexpr const char* VISIBILITY_HOME_SCREEN = "home-screen";

  int32_t orderPriority = 0;
  std::string viewType;
  std::vector<std::string> visibilityChannels;
  std::string productId;  // of the store
  std::vector<RewardItem> rewards;
  OfferImages images;
};
void Describe(base::Description<StandardClientConfig>& type);

class StandardOfferInfo : public OfferInfo {
 public:
  StandardClientConfig clientConfig;

  bool IsPopup() const { return IsIn(StandardClientConfig::VISIBILITY_POPUP); }
  bool IsShop() const { return IsIn(StandardClientConfig::VISIBILITY_SHOP); }
  bool IsHomeScreen() const { return IsIn(StandardClientConfig::VISIBILITY_HOME_SCREEN); }
  bool IsTeamUpgrade() const;

  int32_t Priority() const override { return clientConfig.orderPriority; }
  void FillMissingInfo(const std::vector<communication::TokenOffer>& tokenOffers) override;
  void TakeProduct(const std::vector<communication::TokenOffer>& tokenOffers);  // what the store says by now

 protected:
  std::set<std::string> AllImageUrls() const override;

 private:
  bool IsIn(const char* channel) const;
};
void Describe(base::Description<StandardOfferInfo>& type);

}  // namespace model
