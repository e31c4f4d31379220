#include "screens/deals/ShopSponsorHighlightPopup.h"

#include "core/HostraProxy.h"
#include "platform/frame/Engine.h"
#include "screens/kit/Tween.h"
#include "services/analytics/QvAnalytics.h"
#include "ui/overlays/FollowControlAddon.h"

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
  ui::SkinParts<&Self::sponsorShopControl, &Self::panelGroup, &Self::handPointingGroup, &Self::handImage>(type);
}

void ShopSponsorHighlightPopup::OnConstructed(ui::Control* shopPanel) {
  Popup::OnConstructed();
  if (shopPanel)
    panelGroup->AddComponent<ui::FollowControlAddon>()->SetReferenceControl(*shopPanel, ui::Alignment::MiddleCenter);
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
