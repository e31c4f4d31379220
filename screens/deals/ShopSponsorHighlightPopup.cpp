#include "screens/deals/ShopSponsorHighlightPopup.h"

#include "core/HostraProxy.h"
#include "platform/frame/Engine.h"
#include "screens/kit/Place.h"
#include "screens/kit/Tween.h"
#include "services/analytics/QvAnalytics.h"

namespace screens {
namespace {

constexpr int32_t TutorialStepEvent = 57;
constexpr float FadeSeconds = 0.7f;
constexpr float Dimmed = 0.7f;

void TrackTokenSponsorTutorialStep(const std::string& step) {
  services::QvAnalytics::Track(services::AnalyticsEvent(TutorialStepEvent).Add("tutorial_step", step));
}

}  // namespace

void ShopSponsorHighlightPopup::Describe(base::Description<ShopSponsorHighlightPopup>& type) {
  using Self = ShopSponsorHighlightPopup;
  type.Name("ShopSponsorHighlightPopup").Base<Popup>();
  ui::SkinParts<&Self::sponsorShopControl, &Self::handTutorialGroup, &Self::handPointingGroup, &Self::handImage>(type);
}

void ShopSponsorHighlightPopup::OnConstructed(ui::UiVector3 position) {
  Popup::OnConstructed();
  SetSponsorShopControlGlobalPosition(position);
}

void ShopSponsorHighlightPopup::SetSponsorShopControlGlobalPosition(ui::UiVector3 value) {
  sponsorShopControlGlobalPosition = value;
  for (const ui::Control* shown :
       {static_cast<ui::Control*>(handTutorialGroup.get()), static_cast<ui::Control*>(sponsorShopControl.get())}) {
    PlaceOf(*shown).SetLeft(value.x);
    PlaceOf(*shown).SetTop(value.y);
  }
}

void ShopSponsorHighlightPopup::ShowPanel() {
  const auto& sponsors = model::SponsorsModel::Instance();
  sponsorShopControl->SetData(
      SponsorShopControl::SponsorShopControlData{sponsors.SponsorDeals(), sponsors.ActiveDeal()});
}

void ShopSponsorHighlightPopup::OnStartInRuntime() {
  Popup::OnStartInRuntime();
  SafeSubscribe(*sponsorShopControl, sponsorShopControl->DealSigned, {this, &ShopSponsorHighlightPopup::OnDealSigned});
  SafeSubscribe(*sponsorShopControl, sponsorShopControl->DealCanceled,
                {this, &ShopSponsorHighlightPopup::OnDealCanceled});
  SafeSubscribe(sponsorShopControl->Click(), [] { TrackTokenSponsorTutorialStep("TokenSponsorTokenPopupOpened"); });
  ShowPanel();
  fade = core::HostraProxy::StartFrameRoutine(AnimateBackground());
  TrackTokenSponsorTutorialStep("TokenSponsorShopOpened");
}

void ShopSponsorHighlightPopup::OnStartInIsolationMode() {
  Popup::OnStartInIsolationMode();
  BackgroundDisabler().Image().SetAlpha(Dimmed);
  ShowPanel();
  if (sponsorShopControlGlobalPosition != ui::UiVector3()) return;
  const auto place = [this] {
    const ui::UiSize free = Size() - sponsorShopControl->Size();
    SetSponsorShopControlGlobalPosition({free.width / 2, free.height / 3, 0});
  };
  StartTimer(0, place);  // once it has its size
  SizeChanged += [this, place] { StartTimer(0, place); };
}

void ShopSponsorHighlightPopup::OnDestroy() {
  fade.Stop();
  Popup::OnDestroy();
}

base::Routine ShopSponsorHighlightPopup::AnimateBackground() {
  for (int frames = 0; frames < 2; ++frames) co_await base::NextFrame();
  for (float progress = 0; progress < 1;) {
    progress = std::min(1.0f, progress + platform::Time().UnscaledDelta() / FadeSeconds);
    BackgroundDisabler().Image().SetAlpha(Dimmed * SmoothStep(progress));
    co_await base::NextFrame();
  }
}

void ShopSponsorHighlightPopup::OnDealSigned() {
  TrackTokenSponsorTutorialStep("TokenSponsorSponsorSigned");
  Close();
}

void ShopSponsorHighlightPopup::OnDealCanceled() {
  TrackTokenSponsorTutorialStep("TokenSponsorCancelPressed");
  Close();
}

}  // namespace screens
