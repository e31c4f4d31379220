#include "screens/deals/ShopSponsorHighlightPopup.h"

#include "core/HostraProxy.h"
#include "platform/frame/Engine.h"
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
  sponsorShopControlGlobalPosition = position;
}

void ShopSponsorHighlightPopup::ShowPanel() {
  handTutorialGroup->SetGlobalPosition(sponsorShopControlGlobalPosition);
  sponsorShopControl->SetGlobalPosition(sponsorShopControlGlobalPosition);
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
  if (sponsorShopControlGlobalPosition != ui::UiVector3()) return ShowPanel();
  StartTimer(0, [this] {  // once it has its size
    const ui::UiSize free = Size() - sponsorShopControl->Size();
    sponsorShopControlGlobalPosition = {free.width / 2, free.height / 3, 0};
    ShowPanel();
  });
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
