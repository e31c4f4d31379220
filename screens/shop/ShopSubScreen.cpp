/*
 * Fills the shop's sections from the models, sells what is tapped and scrolls to a wanted section.
 * Model events don't redraw anything themselves: they set hasChanged, and OnFrame refreshes once
 * no finger is down, so several events between two frames cost one refresh. Special offers have
 * stricter rules than the other goods, because a banner that comes or goes shifts what lies around
 * it. Taps go from the lists to OnShopOfferClicked, which pays, opens a popup or hands over to
 * OnSpecialOfferClicked. Scrolling runs as a routine, the journey, which OnFrame takes into
 * account.
 */
#include "screens/shop/ShopSubScreen.h"

#include "content/text/QvLocalization.h"
#include "core/AppEvents.h"
#include "core/HostraProxy.h"
#include "core/QvLog.h"
#include "core/QvTimer.h"
#include "core/TaskChain.h"
#include "model/analytics/TellmarAnalyticUtil.h"
#include "model/competitions/LeagueModel.h"
#include "model/shop/OffersModel.h"
#include "model/squad/SquadModel.h"
#include "model/user/UserModel.h"
#include "model/wallet/WalletModel.h"
#include "platform/frame/Engine.h"
#include "screens/deals/ShopSponsorHighlightPopup.h"
#include "screens/home/HeaderControl.h"
#include "screens/kit/FirstTime.h"
#include "screens/shop/OfferPopup.h"
#include "screens/shop/ShopConfirmPopup.h"
#include "services/store/StoreModel.h"
#include "ui/tree/Application.h"
#include "ui/tree/LayoutingManager.h"

namespace screens {
namespace {

using Communication::CurrencyType;
using communication::TokenOffer;
using model::OffersModel;
using model::ShopModel;
using model::TellmarAnalyticUtil;
using services::StoreModel;

// Shared by Travel and the sponsor highlight, which both need the positions of controls that may
// only just have been filled.
constexpr int FramesUntilLaidOut = 2;
constexpr float SecondsToSeeWhatMoved = 0.7f;
constexpr float SeenPart = 0.9f;  // of the screen's height

// The cast gives null for other kinds of offer, so those are dropped along with offers that aren't
// for the shop or that the squad model holds back.
std::vector<std::shared_ptr<model::StandardOfferInfo>> SpecialOffersOnSale() {
  std::vector<std::shared_ptr<model::StandardOfferInfo>> offers;
  for (const auto& offer : OffersModel::Instance().AllActiveOffers()) {
    const auto standard = std::dynamic_pointer_cast<model::StandardOfferInfo>(offer);
    if (standard && standard->IsShop() && model::SquadModel::Instance().ShouldShowTeamUpgradeOffer(*standard))
      offers.push_back(standard);
  }
  return offers;
}

// All four conditions must hold: an offer with index 0, without a "Premium" entry, with 0 of it or
// without a price is left out.
bool IsForShop(const TokenOffer& offer) {
  const auto amount = offer.items.find("Premium");
  return offer.index >= 1 && amount != offer.items.end() && amount->second >= 1 && offer.HasPrice();
}

}  // namespace

void ShopSubScreen::Describe(base::Description<ShopSubScreen>& type) {
  using Self = ShopSubScreen;
  type.Name("ShopSubScreen").Base<UiSubScreen>().Field<&Self::Type>("Type");
  ui::SkinParts<&Self::scrollView, &Self::sponsorOfferGroup, &Self::sponsorShopControl, &Self::seasonalDealPanelsList,
                &Self::specialOffersGroup, &Self::specialOffers, &Self::packOffersGroup, &Self::packsShopSeparator,
                &Self::packOffers, &Self::trainingSessionOffersGroup, &Self::trainingSessionOffers,
                &Self::trainingOffersGroup, &Self::trainingExpOffers, &Self::moneyOffersGroup, &Self::moneyOffers,
                &Self::tokenOffersGroup, &Self::tokenOffers, &Self::staminaOffersGroup, &Self::staminaOffers>(type);
}

void ShopSubScreen::OnStart() {
  UiSubScreen::OnStart();
  payment.Start();  // here, as whatever can be tapped can be paid for
  // One handler serves all seven lists; it tells the goods apart by the type of the item's data.
  for (const auto& list :
       {packOffers, moneyOffers, tokenOffers, trainingExpOffers, specialOffers, staminaOffers, trainingSessionOffers})
    SafeSubscribe(*list, list->ItemClicked, {this, &ShopSubScreen::OnShopOfferClicked});
  // The first filling goes round OnFrame and its rules, as there is nothing on the screen yet that
  // could be moved away.
  ShowGoods();
  ShowSpecialOffers(SpecialOffersOnSale());
}

void ShopSubScreen::OnStartInRuntime() {
  UiSubScreen::OnStartInRuntime();
  const auto refreshAt = [this](auto& event) { SafeSubscribe(event, {this, &ShopSubScreen::OnModelUpdated}); };
  refreshAt(ShopModel::Instance().ModelUpdated);
  refreshAt(ShopModel::Instance().SeasonDealsUpdated);
  refreshAt(model::WalletModel::Instance().ModelUpdated);
  SafeSubscribe(StoreModel::I().PurchaseUpdated, {this, &ShopSubScreen::OnInAppPurchasesUpdated});
  refreshAt(StoreModel::I().OffersChanged);
  refreshAt(model::SponsorsModel::Instance().ModelUpdated);
  refreshAt(OffersModel::Instance().OfferUpdated);  // they have their room before their pictures have come
  // A second handler for the same event: the one above shows the offer, this one starts the
  // downloads that it still needs.
  SafeSubscribe(OffersModel::Instance().OfferUpdated, {this, &ShopSubScreen::FetchImages});
  SafeSubscribe(OffersModel::Instance().OfferPurchased, {this, &ShopSubScreen::OnOfferPurchased});
  // The scroll view itself says nothing when it arrives at its end with a bounce.
  SafeSubscribe(*this, scrollView->ContentHolder().PositionChanged(), [this] {
    // Put off until the layout is done, because TrackOffersSeen judges banners by their position.
    ui::LayoutingManager::CallOnceOnLayoutingDone({this, &ShopSubScreen::TrackOffersSeen});
  });
  SafeSubscribe(core::AppEvents::Update, {this, &ShopSubScreen::OnFrame});
  // For the offers that are already known; those that come later are covered by the subscription
  // to OfferUpdated.
  FetchImages();
  HeaderControl* header = HeaderControl::I();
  if (header && Type == ShopSubScreenType::Full) {  // the popup has a header of its own
    header->SetItemState(HeaderItems::StaminaBoosters, true, true);
    header->SetItemState(HeaderItems::WeeklyBuffs, false, false);
  }
}

// The routine and the payment are ended before the base class takes the screen down, as both work
// with it. The header items are restored under the same condition that changed them, so Type must
// not change in between.
void ShopSubScreen::OnDestroy() {
  journey.Stop();
  payment.End();
  UiSubScreen::OnDestroy();
  HeaderControl* header = HeaderControl::I();
  if (header && Type == ShopSubScreenType::Full) {
    header->RestoreItemState(HeaderItems::StaminaBoosters);
    header->RestoreItemState(HeaderItems::WeeklyBuffs);
  }
}

// --- What it sells ---------------------------------------------------------------------------------------------------

void ShopSubScreen::OnModelUpdated() { hasChanged = true; }

// Does nothing unless something has changed or held-back offers can now be shown. While a finger
// is down it returns before hasChanged is cleared, so the change is kept for a later frame.
void ShopSubScreen::OnFrame() {
  // The view's progress doesn't tell: it is at its end, too, while everything fits.
  const bool isAtTop = scrollView->ContentHolder().Y() >= 0 && !journey.IsRunning();
  const bool isPressed = HasState(ui::VState::Pressed);  // a tap means what lay there when the finger came down
  if (isPressed || !(hasChanged || (areOffersWaiting && isAtTop))) return;
  hasChanged = false;
  // Taken before ShowGoods, as the comparison at the end needs the places from before the refresh.
  const auto sectionsBefore = SectionsOnScreen();
  ShowGoods();
  // What he looks at, or is on his way to, isn't pushed away by what has come above it.
  const auto offers = SpecialOffersOnSale();
  // The same number of banners can be refilled in place. Example: 3 are shown, 2 are on sale and
  // the user has scrolled down. Unless ShowsPastOffer is true, the banners stay as they are while
  // the other goods are refreshed; the first unpressed frame back at the top shows the 2.
  const bool movesOthers = std::ssize(offers) != specialOffers->ItemCount();
  areOffersWaiting = movesOthers && !isAtTop && !ShowsPastOffer();
  if (!areOffersWaiting) ShowSpecialOffers(offers);
  KeepTapsFromWhatMoved(sectionsBefore);
}

// A hidden section counts as empty bounds, so that it compares equal for as long as it stays
// hidden, wherever its old place was.
std::vector<ui::UiBounds> ShopSubScreen::SectionsOnScreen() const {
  std::vector<ui::UiBounds> sections;
  for (const auto& section : scrollView->ContentHolder().Children())
    sections.push_back(section->Visible() ? section->BoundsOnScreen() : ui::UiBounds());
  return sections;
}

// For a moment: it isn't what his thumb was about to tap. In a section of another size its rows have moved.
void ShopSubScreen::KeepTapsFromWhatMoved(const std::vector<ui::UiBounds>& sectionsBefore) {
  const auto sectionsNow = SectionsOnScreen();
  if (sectionsNow == sectionsBefore) return;
  // Both lists of bounds follow the order of these children, so index i means the same section in
  // all three.
  const auto sections = scrollView->ContentHolder().Children();
  for (size_t i = 0; i < sections.size(); ++i)
    if (sectionsNow[i] != sectionsBefore[i]) sections[i]->SetClickable(false);
  // A new move starts the full time again. The new timer switches every section back on, including
  // those that an earlier move had switched off: with moves at 0 and 0.5 seconds, taps return at
  // about 1.2.
  if (pauseOfTaps) pauseOfTaps->Terminate();
  pauseOfTaps = StartTimer(SecondsToSeeWhatMoved, [this] {
    for (const auto& section : scrollView->ContentHolder().Children()) section->SetClickable(true);
  });
}

void ShopSubScreen::OnInAppPurchasesUpdated(const services::PurchaseArgs& purchase) {
  using enum services::PurchaseStatus;
  // The status only chooses the log text; a refresh is asked for in every case, a cancelled or
  // failed purchase included.
  core::QvLog::Logger()->Info(purchase.status == Cancelled   ? "OnInAppPurchaseCancelled"
                              : purchase.status == Succeeded ? "OnInAppPurchaseCompleted"
                              : purchase.status == Failed    ? "OnInAppPurchaseFailed"
                                                             : "OnInAppPurchasesUpdated",
                              "UI");
  OnModelUpdated();
}

void ShopSubScreen::ShowGoods() {
  const auto& league = model::LeagueModel::Instance();
  // Division 1 stands in when no season is active or the league has no current division.
  const int32_t division =
      league.IsSeasonActive() && league.CurrentDivision() ? league.CurrentDivision()->divisionId : 1;
  packsShopSeparator->SetTitle(content::QvLocalization::Get("ShopSubScreen_ShopSeparatorPacks2", division));

  const auto show = [](ui::Group& section, ui::ListControl& list, const auto& offers) {
    // An empty section also leaves the layout, so no gap remains where it was.
    section.SetVisibleAndIncludeInLayout(!offers.empty());
    list.SetDataProvider(ui::MakeDataList(offers));
  };
  const auto& shop = ShopModel::Instance();
  show(*packOffersGroup, *packOffers, shop.PackOffers());
  show(*moneyOffersGroup, *moneyOffers, shop.MoneyOffers());
  show(*trainingOffersGroup, *trainingExpOffers, shop.TxpOffers());
  show(*staminaOffersGroup, *staminaOffers, shop.StaminaOffers());
  // Asked for again at each refresh while it is empty; the first answer with offers in it is then
  // used until the screen goes.
  if (sessionsOnSale.empty()) sessionsOnSale = shop.TrainingSessionOffers();
  show(*trainingSessionOffersGroup, *trainingSessionOffers, sessionsOnSale);
  seasonalDealPanelsList->SetData(shop.SeasonDeals());
  ShowTokenOffers();

  const auto& sponsors = model::SponsorsModel::Instance();
  // The quick form hides the group even when there are deals; the control below gets its data
  // either way.
  sponsorOfferGroup->SetVisibleAndIncludeInLayout(Type == ShopSubScreenType::Full && !sponsors.SponsorDeals().empty());
  sponsorShopControl->SetData(
      SponsorShopControl::SponsorShopControlData{sponsors.SponsorDeals(), sponsors.ActiveDeal()});
}

void ShopSubScreen::ShowTokenOffers() {
  // Stays empty when the store has no offers yet, which hides the section; the OffersChanged event
  // brings another try.
  std::vector<TokenOffer> offers;
  if (StoreModel::I().HasOffers())
    std::ranges::copy_if(StoreModel::I().Offers(), std::back_inserter(offers), &IsForShop);
  if (offers.empty()) core::QvLog::Logger()->Warning("No Token offers", "UI");
  tokenOffersGroup->SetVisibleAndIncludeInLayout(!offers.empty());
  tokenOffers->SetDataProvider(ui::MakeDataList(offers));
}

// Waits for all downloads together, so they lead to one refresh and not to one for each offer.
void ShopSubScreen::FetchImages() {
  std::vector<std::shared_ptr<core::ITask<>>> downloads;
  for (const auto& offer : OffersModel::Instance().AllActiveNotDownloadedOffers())
    downloads.push_back(offer->DownloadAllImages());
  if (downloads.empty()) return;
  // A download can outlast the screen, so the callback checks that it is still there before it
  // touches any member.
  const std::weak_ptr<Control> self = ui::Weak<Control>(this);
  core::Tasks::WhenAll(downloads)->OnSuccess([this, self] {
    if (const auto alive = self.lock(); alive && !alive->IsDestroyed()) OnModelUpdated();
  });
}

void ShopSubScreen::ShowSpecialOffers(const OffersOnSale& offers) {
  specialOffersGroup->SetVisibleAndIncludeInLayout(!offers.empty());
  specialOffers->SetDataProvider(ui::MakeDataList(offers));
  TrackOffersSeen();
}

// Tells OnFrame that the banners should be replaced at once, even if that moves others. Only the
// banner's bottom edge is tested, so one that lies further down counts too.
bool ShopSubScreen::ShowsPastOffer() const {
  for (int i = 0; i < specialOffers->ItemCount(); ++i) {
    const ui::ListItem& banner = *specialOffers->GetListItem(i);
    const auto* offer = ui::FindData<model::StandardOfferInfo>(banner.Data());
    const bool isInView = scrollView->BoundsOf(banner).Bottom() > 0;
    if (offer && (offer->IsBought() || offer->HasExpired()) && isInView) return true;
  }
  return false;
}

// Can be called after the layout is done, by which time the screen may be gone, hence the first
// check.
void ShopSubScreen::TrackOffersSeen() {
  if (IsDestroyed()) return;
  for (int i = 0; i < specialOffers->ItemCount(); ++i) {
    const ui::ListItem& banner = *specialOffers->GetListItem(i);
    const auto* offer = ui::FindData<model::StandardOfferInfo>(banner.Data());
    // A banner counts as seen when its top is above 90% of the screen's height: on a height of
    // 2000, one at 1700 counts and one at 1900 doesn't. A banner without a finished layout is
    // skipped and gets its chance at a later call.
    if (!offer || !banner.IsLayoutingDone() || banner.GlobalPosition().y >= SeenPart * App()->Size().height) continue;
    // insert reports true only for a new id, so an offer is tracked once for each time the shop is
    // opened.
    if (offersTracked.insert(offer->offerId).second)
      TellmarAnalyticUtil::TrackOfferAction(*offer, "offer_seen_in_shop");
  }
}

// --- What the user buys ----------------------------------------------------------------------------------------------

void ShopSubScreen::OnShopOfferClicked(ui::ListItem& item) {
  // Reset at every tap, so that the flag set for an earlier offer's popup doesn't swallow the
  // rewards of this purchase.
  ignoreRewardsOnOfferBought = false;
  const base::Value data = item.Data();
  if (!data) return;
  // The order matters: the two kinds with their own way of buying are tried first, and what is
  // left must be a ShopConfirmPopup::Offer.
  if (const auto* tokens = ui::FindData<TokenOffer>(data)) return payment.Buy(*tokens, item);
  if (const auto* special = data.TryAs<std::shared_ptr<model::StandardOfferInfo>>())
    return OnSpecialOfferClicked(*special);

  // What a pack holds can be looked at by everybody.
  const auto& offer = data.As<ShopConfirmPopup::Offer>();
  const bool isPack = offer->type == model::ShopOfferWrapper::OfferType::Pack;
  // For a pack the wallet isn't asked at all, so its popup about missing currency can't come up
  // here.
  if (isPack || model::WalletModel::Instance().CanAfford(offer->PriceCurrency(), offer->Price(), /*showPopup=*/true))
    App()->Popups().Open<ShopConfirmPopup>(offer);
}

void ShopSubScreen::OnSpecialOfferClicked(const std::shared_ptr<model::StandardOfferInfo>& offer) {
  // The banner can still be on the screen after its offer has run out; the tap then only asks for
  // a refresh.
  if (offer->HasExpired()) return OnModelUpdated();
  TellmarAnalyticUtil::TrackOfferAction(*offer, "offer_item_pressed_in_shop");
  if (!offer->IsPopup()) return payment.Buy(*offer);
  // Set before the popup opens, so that OnOfferPurchased leaves the rewards to it.
  ignoreRewardsOnOfferBought = true;
  // Queued popups wait until nothing is open, and that would be the shop's own popup.
  Type == ShopSubScreenType::Quick ? OfferPopup::ShowNow(offer) : OfferPopup::Show(offer);
}

void ShopSubScreen::OnOfferPurchased(const std::shared_ptr<model::DisplayOfferRewardInfo>& reward) {
  if (!ignoreRewardsOnOfferBought) reward->ShowReward();
  OnModelUpdated();
}

// --- Where it leads --------------------------------------------------------------------------------------------------

void ShopSubScreen::ScrollTo(base::Callback<ui::Control*()> findTarget) {
  // Only one journey runs at a time; the latest call wins.
  journey.Stop();
  journey = core::HostraProxy::StartFrameRoutine(Travel(std::move(findTarget)));
}

// Takes the callback by value, because the routine goes on after ScrollTo has returned. The target
// is looked up only after the wait, since the lists can be refilled in the meantime.
base::Routine ShopSubScreen::Travel(base::Callback<ui::Control*()> findTarget) {
  for (int frames = 0; frames < FramesUntilLaidOut; ++frames) co_await base::NextFrame();
  const Control* target = findTarget();
  while (target && target->Parent() != &scrollView->ContentHolder()) target = target->Parent();
  // The loop above has climbed from the target to the section that lies directly in the scroll
  // view's content. A target that isn't found, or isn't inside that content, ends the journey
  // without scrolling.
  if (!target) co_return;
  // In a view 1200 high, a section of 900 is centred and one of 1500 is aligned with its start.
  const bool fits = target->Bounds().height <= scrollView->InnerBounds().height;  // otherwise its title comes first
  scrollView->ScrollToTarget(*target, fits ? ui::ScrollToTargetType::Center : ui::ScrollToTargetType::Start,
                             /*skipIfTargetInView=*/true);
  // Keeps the journey running for as long as the scrolling takes, so that OnFrame doesn't take the
  // user to be at the top and insert banners on the way.
  co_await platform::RealSeconds(scrollView->AnimateScrollDuration);
}

void ShopSubScreen::ScrollToOffer(const std::shared_ptr<model::OfferInfo>& offer) {
  ScrollTo([this, offer]() -> Control* {
    for (int i = 0; i < specialOffers->ItemCount(); ++i) {
      ui::ListItem* banner = specialOffers->GetListItem(i);
      // Compares addresses: it must be the same offer object, not another one with the same id.
      if (ui::FindData<model::StandardOfferInfo>(banner->Data()) == offer.get()) return banner;
    }
    return nullptr;
  });
}

void ShopSubScreen::ScrollToCurrencyOffers(CurrencyType currency) {
  ScrollTo([this, currency]() -> Control* {
    switch (currency) {
      case CurrencyType::Hard: return tokenOffersGroup.get();
      case CurrencyType::Soft: return moneyOffersGroup.get();
      case CurrencyType::StaminaBooster: return staminaOffersGroup.get();
      // Other currencies have no section here, so nothing scrolls.
      default: return nullptr;
    }
  });
}

void ShopSubScreen::ScrollToTrainingSessionOffers() {
  // The list is enough, as Travel climbs to the section around it.
  ScrollTo([this] { return trainingSessionOffers.get(); });
}

void ShopSubScreen::ShowSponsorHighlightIfNeeded() {
  // IsFirstTime is asked last, only when there is user data and a sponsor can be signed.
  if (!model::UserModel::Instance().Data() || !model::SponsorsModel::Instance().CanSignSponsor() ||
      !IsFirstTime("SponsorFTUE"))
    return;
  const std::weak_ptr<Control> self = ui::Weak<Control>(this);
  core::AppEvents::InvokeAfterFrames(FramesUntilLaidOut, [this, self] {
    const auto alive = self.lock();
    if (!alive || alive->IsDestroyed()) return;
    App()->Popups().Open<ShopSponsorHighlightPopup>(sponsorShopControl.get());
  });
}

}  // namespace screens
