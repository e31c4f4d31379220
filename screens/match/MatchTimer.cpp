#include "screens/match/MatchTimer.h"

#include <limits>

#include "match/highlight/HighlightContext.h"
#include "match/scene/TimescaleController.h"
#include "model/visuals/VisualSettings.h"

namespace screens {

using model::VisualSettings;

void MatchTimer::Describe(base::Description<MatchTimer>& type) {
  using Self = MatchTimer;
  type.Name("MatchTimer").Base<Control>();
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

void MatchTimer::Tick(const match::MatchData& matchData) {
  const auto* context = dynamic_cast<const match::HighlightContext*>(match::HighlightContextBase::I());
  const match::Highlight* highlight = context ? &context->Highlight() : nullptr;
  const bool isShown =
      highlight && highlight->IsActiveHighlight() && highlight->duration != std::numeric_limits<int32_t>::max();
  SetVisible(isShown);
  if (!isShown) return SetPulsing(false);

  const bool isUserAttacking = matchData.isUserHome == highlight->isHomeAttacking;
  const ui::UiColor color = isUserAttacking ? VisualSettings::HomeTeamColor : VisualSettings::AwayTeamColor;
  for (ui::Image* part :
       {static_cast<ui::Image*>(progressImage.get()), startTipImage.get(), endTipImage.get(), pulsingBackground.get()})
    part->SetColor(color);
  const auto* time = match::TimescaleController::Instance();
  SetAlpha(time && time->CurrentSetMode() == match::TimescaleMode::TutorialPause ? 0 : 1);

  const float timeLeft = std::max(float(highlight->duration) - context->HighlightTimePassed(), 0.f);
  const auto seconds = int32_t(timeLeft);
  RefreshProgressImage(timeLeft / float(highlight->duration));
  if (std::exchange(shownSeconds, seconds) != seconds) timerLabel->SetText(std::to_string(seconds));
  SetPulsing(seconds < 1);
}

// With a round end.
void MatchTimer::RefreshProgressImage(float fill) {
  constexpr float Radius = 70;  // scaled pixels
  progressImage->SetProgress(fill);
  const float angle = 2 * base::Pi * fill;
  const auto place = std::make_shared<ui::AlignmentItemSettings>();
  place->SetHorizontalCenter(ui::ScaledPixels(Radius * std::sin(angle)));
  place->SetVerticalCenter(ui::ScaledPixels(-Radius * std::cos(angle)));
  endTipImage->SetItemSettings(place);
}

void MatchTimer::SetPulsing(bool value) {
  if (value == pulse->IsPlaying()) return;
  pulsingBackground->SetVisible(value);
  if (value) return pulse->Start();
  pulse->Stop();
  timerLabel->SetUniformScale(1);
}

}  // namespace screens
