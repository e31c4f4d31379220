#include "screens/match/MatchTimer.h"

#include <limits>

#include "core/HostraProxy.h"
#include "match/highlight/HighlightContext.h"
#include "match/scene/TimescaleController.h"
#include "screens/kit/Phases.h"
#include "screens/kit/Place.h"
#include "screens/kit/Tween.h"

namespace screens {

void MatchTimer::Describe(base::Description<MatchTimer>& type) {
  using Self = MatchTimer;
  type.Name("MatchTimer").Base<Control>();
  type.Field<&Self::UserColor>("UserColor").Field<&Self::OpponentColor>("OpponentColor");
  ui::SkinParts<&Self::pulsingBackground, &Self::startTipImage, &Self::endTipImage, &Self::progressImage,
                &Self::timerLabel>(type);
}

void MatchTimer::OnConstructed() {
  Control::OnConstructed();
  pulse->duration = 1;
  pulse->repeatCount = ui::Animation::RepeatInfinitely;
  pulse->onProgress = [this](float way) {
    timerLabel->SetUniformScale(1 + 0.3f * std::min(way, 1 - way));
    pulsingBackground->SetUniformScale(1 + way);
    pulsingBackground->SetAlpha(0.5f - 0.5f * way);
  };
  AutoDispose(pulse);
}

void MatchTimer::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  SetVisible(true);
  RefreshProgressImage(0.25f);
}

void MatchTimer::OnDestroy() {
  Control::OnDestroy();
  intro.Stop();
}

void MatchTimer::Tick(const match::MatchData& matchData) {
  const auto* context = dynamic_cast<const match::HighlightContext*>(match::HighlightContextBase::I());
  const match::Highlight* highlight = context ? &context->Highlight() : nullptr;
  const bool isShown =
      highlight && highlight->IsActiveHighlight() && highlight->duration != std::numeric_limits<int32_t>::max();
  SetVisible(isShown);
  if (!isShown) {
    isIntroShown = false;
    return SetPulsing(false);
  }
  if (!std::exchange(isIntroShown, true))
    BeginHighlight(*highlight, matchData.isUserHome == highlight->isHomeAttacking);
  const auto* time = match::TimescaleController::Instance();
  SetAlpha(time && time->CurrentSetMode() == match::TimescaleMode::TutorialPause ? 0 : introAlpha);

  const float timeLeft = std::max(float(highlight->duration) - context->HighlightTimePassed(), 0.f);
  const auto seconds = int32_t(timeLeft);
  RefreshProgressImage(timeLeft / float(highlight->duration));
  if (std::exchange(shownSeconds, seconds) != seconds) timerLabel->SetText(std::to_string(seconds));
  SetPulsing(seconds < 1);
}

void MatchTimer::BeginHighlight(const match::Highlight& highlight, bool isUserAttacking) {
  constexpr float Top = 175, TopInPenalties = 350;  // scaled pixels; below the goals of the shootout
  PlaceOf(*this).SetTop(ui::ScaledPixels(highlight.isPenalty ? TopInPenalties : Top));
  const ui::UiColor color = isUserAttacking ? UserColor : OpponentColor;
  for (ui::Image* part :
       {static_cast<ui::Image*>(progressImage.get()), startTipImage.get(), endTipImage.get(), pulsingBackground.get()})
    part->SetColor(color);
  intro.Stop();
  introAlpha = 0;
  intro = core::HostraProxy::StartFrameRoutine(DoIntroAnimation(isUserAttacking));
}

base::Routine MatchTimer::DoIntroAnimation(bool isUser) {
  constexpr float WaitSeconds = 0.8f, SlideSeconds = 0.8f;
  const float aside = isUser ? -250 : 250;  // scaled pixels
  PlaceOf(*this).SetHorizontalCenter(ui::ScaledPixels(aside));
  co_await platform::RealSeconds(WaitSeconds);
  co_await RealPhase(SlideSeconds, [&](float way) {
    introAlpha = SmoothStep(way);
    PlaceOf(*this).SetHorizontalCenter(ui::ScaledPixels(aside * (1 - SmoothStep(way))));
  });
}

// With a round end.
void MatchTimer::RefreshProgressImage(float fill) {
  constexpr float Radius = 70;  // scaled pixels
  progressImage->SetProgress(fill);
  const float angle = 2 * base::Pi * fill;
  PlaceOf(*endTipImage).SetHorizontalCenter(ui::ScaledPixels(Radius * std::sin(angle)));
  PlaceOf(*endTipImage).SetVerticalCenter(ui::ScaledPixels(-Radius * std::cos(angle)));
}

void MatchTimer::SetPulsing(bool value) {
  if (value == pulse->IsPlaying()) return;
  pulsingBackground->SetVisible(value);
  if (value) return pulse->Start();
  pulse->Stop();
  timerLabel->SetUniformScale(1);
}

}  // namespace screens
