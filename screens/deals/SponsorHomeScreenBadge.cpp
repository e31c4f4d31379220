#include "screens/deals/SponsorHomeScreenBadge.h"

#include <algorithm>
#include <set>

#include "content/text/QvLocalization.h"
#include "core/AppEvents.h"
#include "model/shop/OffersModel.h"
#include "model/shop/ShopModel.h"
#include "model/shop/SponsorsModel.h"
#include "model/squad/RiggedPlayerWrapper.h"
#include "screens/home/MainScreen.h"
#include "screens/shop/ShopSubScreen.h"
#include "ui/motion/Animation.h"
#include "ui/motion/EasingFunctions.h"

namespace screens {
namespace {

using model::OffersModel;
using model::ShopModel;
using model::SponsorsModel;

constexpr const char* NormalBackSource = "UI/Shop/Sponsors/Graphic_Callout_Yellow.png";
constexpr const char* DisabledBackSource = "UI/Shop/Sponsors/Graphic_Callout_Neutral.png";
constexpr const char* FeaturedBackSource = "UI/Shop/Sponsors/Graphic_Callout_Orange.png";

// Offers whose badge was tapped since the game has started.
std::set<int32_t>& TappedOfferIds() {
  static std::set<int32_t> tapped;
  return tapped;
}

}  // namespace

void SponsorHomeScreenBadge::Describe(base::Description<SponsorHomeScreenBadge>& type) {
  using Self = SponsorHomeScreenBadge;
  type.Name("SponsorHomeScreenBadge").Base<Control>();
  type.Field<&Self::NormalTextColor>("NormalTextColor").Field<&Self::DisabledTextColor>("DisabledTextColor");
  ui::SkinParts<&Self::backImage, &Self::notSignedGroup, &Self::claimNowGroup, &Self::sponsorLogo, &Self::rewardAmount,
                &Self::offerGroup, &Self::offerImage, &Self::offerTitleLabel, &Self::featuredPlayerGroup,
                &Self::featuredPlayerCard0, &Self::featuredPlayerCard1, &Self::emptyGroup>(type);
}

void SponsorHomeScreenBadge::OnStart() {
  Control::OnStart();
  RefreshUi();
}

void SponsorHomeScreenBadge::OnStartInRuntime() {
  Control::OnStartInRuntime();
  SafeSubscribe(SponsorsModel::Instance().ModelUpdated, {this, &SponsorHomeScreenBadge::RefreshUi});
  SafeSubscribe(OffersModel::Instance().OfferUpdated, {this, &SponsorHomeScreenBadge::RefreshUi});
  SafeSubscribe(content::QvLocalization::LanguageChanged(), {this, &SponsorHomeScreenBadge::RefreshUi});
  SafeSubscribe(Click(), {this, &SponsorHomeScreenBadge::OnBadgeClick});
}

void SponsorHomeScreenBadge::RefreshUi() {
  const auto& sponsors = SponsorsModel::Instance();
  auto offers = OffersModel::Instance().StandardHomeOffers();
  std::erase_if(offers, [](const auto& offer) { return offer->IsBought() || offer->HasExpired(); });
  const bool hasSponsor = sponsors.CanSignSponsor() || sponsors.CanClaimToday();
  const bool hasOffer = !hasSponsor && !offers.empty();
  const bool hasDeal = !hasSponsor && !hasOffer && ShopModel::Instance().HaveSeasonDealAvailableForPurchase();
  const auto& wanted = sponsors.CanSignSponsor()  ? notSignedGroup
                       : sponsors.CanClaimToday() ? claimNowGroup
                       : hasOffer                 ? offerGroup
                       : hasDeal                  ? featuredPlayerGroup
                                                  : emptyGroup;
  for (const auto& each : {notSignedGroup, claimNowGroup, offerGroup, featuredPlayerGroup, emptyGroup})
    each->SetVisible(each == wanted);
  backImage->SetSource(hasSponsor || hasOffer ? NormalBackSource : hasDeal ? FeaturedBackSource : DisabledBackSource);

  bool isNews = hasSponsor;
  const int32_t lastOfferId = std::exchange(currentOfferId, -1);
  if (sponsors.CanClaimToday()) ShowClaim();
  if (hasOffer) isNews = ShowOffer(offers);
  if (hasDeal) ShowFeaturedPlayers();

  // What is there already stays as it is while models are updated.
  if (std::exchange(face, wanted) == wanted && currentOfferId == lastOfferId) return;
  isNews ? ShowAnimation() : SetUniformScale(1);
}

void SponsorHomeScreenBadge::ShowClaim() {
  const auto& sponsors = SponsorsModel::Instance();
  rewardAmount->SetText("<size=50%><sprite=1></size>" + std::to_string(std::max(sponsors.TokensToClaimToday(), 0)));
  const auto deals = sponsors.SponsorDeals();
  const auto terms = std::ranges::find(deals, sponsors.ActiveDeal()->id, [](const auto& deal) { return deal->id; });
  const bool hasBonus = terms != deals.end() && (*terms)->HasLoginBonus();
  sponsorLogo->SetSource(hasBonus ? "UI/Shop/Sponsors/SponsorLogo_01.png" : "UI/Shop/Sponsors/SponsorLogo_02.png");
}

// The most important one that the user hasn't followed yet, or else the most important one. Tells whether it is new.
bool SponsorHomeScreenBadge::ShowOffer(const std::vector<std::shared_ptr<model::StandardOfferInfo>>& offers) {
  const auto best = std::ranges::max_element(offers, {}, [](const auto& offer) {
    return std::pair(!TappedOfferIds().contains(offer->offerId), offer->Priority());
  });
  const model::StandardOfferInfo& offer = **best;
  const bool isTapped = TappedOfferIds().contains(offer.offerId);
  offerImage->SetSource(offer.clientConfig.images.homeScreenBackground.path);
  offerTitleLabel->SetText(offer.Localization(OffersModel::OfferTitleHomeScreenKey));
  offerTitleLabel->SetColor(isTapped ? DisabledTextColor : NormalTextColor);
  backImage->SetSource(isTapped ? DisabledBackSource : NormalBackSource);
  currentOfferId = offer.offerId;
  return !isTapped;
}

void SponsorHomeScreenBadge::ShowFeaturedPlayers() {
  const auto deals = ShopModel::Instance().SeasonDeals();
  const auto deal = std::ranges::find_if(deals, [](const auto& each) { return each->HaveAvailableStepForPurchase(); });
  const auto& players = (*deal)->featuredPlayers;
  featuredPlayerCard0->SetVisible(!players.empty());
  featuredPlayerCard1->SetVisible(players.size() > 1);
  if (!players.empty()) featuredPlayerCard0->SetData(players[0]);
  if (players.size() > 1) featuredPlayerCard1->SetData(players[1]);
}

void SponsorHomeScreenBadge::ShowAnimation() {
  if (showAnim) showAnim->Stop();
  showAnim = std::make_shared<ui::Animation>();
  showAnim->duration = 0.8f;
  showAnim->easing = ui::EasingFunctions::Bounce.In();
  showAnim->onProgress = [this](float progress) { SetUniformScale(progress); };
  AutoDispose(showAnim);
  const std::weak_ptr<Control> self = ui::Weak<Control>(this);
  core::AppEvents::InvokeAfterFrames(2, [self, animation = showAnim] {  // those in which the tab is built
    if (const auto alive = self.lock(); alive && !alive->IsDestroyed()) animation->Start();
  });
}

// The tab shows the sponsors' highlight by itself.
void SponsorHomeScreenBadge::OnBadgeClick() {
  MainScreen* main = MainScreen::Instance();
  if (!main) return;
  const auto offers = OffersModel::Instance().StandardHomeOffers();
  const auto offer = std::ranges::find(offers, currentOfferId, [](const auto& each) { return each->offerId; });
  if (offer == offers.end()) return main->OpenSubScreen("ShopSubScreen", {});
  TappedOfferIds().insert(currentOfferId);
  main->OpenSubScreen("ShopSubScreen", [main, offer = *offer] {
    if (auto* shop = dynamic_cast<ShopSubScreen*>(main->SubScreen())) shop->ScrollToOffer(offer);
  });
}

}  // namespace screens
