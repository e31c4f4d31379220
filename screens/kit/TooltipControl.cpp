#include "screens/kit/TooltipControl.h"

#include "match/settings/SimulationSettings.h"
#include "ui/overlays/FollowControlAddon.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

constexpr float FadeDuration = 0.3f;  // seconds
constexpr float Gap = 10;             // design pixels between a tooltip and what it explains

void MoveArrow(ui::Control& arrow, float percents) {
  auto settings = std::make_shared<ui::AlignmentItemSettings>();
  if (const auto* old = dynamic_cast<ui::AlignmentItemSettings*>(arrow.ItemSettings())) *settings = *old;
  settings->SetHorizontalCenter(ui::Percents(percents));
  arrow.SetItemSettings(settings);
}

}  // namespace

void TooltipControl::Describe(base::Description<TooltipControl>& type) {
  using Self = TooltipControl;
  type.Name("TooltipControl").Base<Control>();
  type.Property<&Self::TooltipPosition, &Self::SetTooltipPosition>("TooltipPosition");
  ui::SkinParts<&Self::rightArrowGroup, &Self::bottomArrowGroup, &Self::topArrowGroup, &Self::leftArrowGroup,
                &Self::bottomArrow, &Self::topArrow, &Self::tooltipLabel>(type);
}

float TooltipControl::ShortDuration() { return float(match::SimulationSettings::I().tooltipDurationInSeconds); }

std::vector<std::shared_ptr<TooltipControl>> TooltipControl::Shown() {
  std::vector<std::shared_ptr<TooltipControl>> shown;
  const ui::Application* app = ui::Application::CurrentApp();
  if (!app) return shown;
  for (const auto& holder : app->Hints().Children())
    for (const auto& child : holder->Children())
      if (auto tooltip = std::dynamic_pointer_cast<TooltipControl>(child); tooltip && tooltip->isAutoCreated)
        shown.push_back(std::move(tooltip));
  return shown;
}

TooltipControl* TooltipControl::ShowTooltip(ui::Control& target, const std::string& text, TooltipPositionType position,
                                            float horizontalOffset, float verticalOffset, float duration,
                                            const std::string& tag, float tooltipWidth) {
  ui::Application* const app = target.App();
  if (!app) return nullptr;
  for (const auto& each : Shown()) {
    if (each->explained.lock().get() != &target) continue;
    each->ToggleTooltip();
    return each.get();
  }
  for (const auto& each : Shown())
    if (!tag.empty() && each->tooltipTag == tag && each->isTooltipShown) each->ToggleTooltip();

  const auto holder = app->Hints().AddChild<ui::Group>();
  holder->Resize(1, 1);
  holder->AddComponent<ui::FollowControlAddon>()->SetReferenceControl(target, ui::Alignment::MiddleCenter,
                                                                      horizontalOffset, verticalOffset);

  const auto tooltip = holder->AddChild<TooltipControl>();
  tooltip->isAutoCreated = true;
  tooltip->explained = std::static_pointer_cast<ui::Control>(target.shared_from_this());
  tooltip->stay->duration = duration;
  if (tooltipWidth > 0) tooltip->SetTooltipWidth(ui::ScaledPixels::FromPixels(tooltipWidth));  // grows with the window
  tooltip->SetTooltip(text, tag);
  tooltip->SetTooltipPosition(position);
  tooltip->ToggleTooltip();
  return tooltip.get();
}

void TooltipControl::HideAllTooltips() {
  for (const auto& each : Shown())
    if (each->isTooltipShown) each->ToggleTooltip();
}

void TooltipControl::DestroyAllTooltips() {
  for (const auto& each : Shown()) each->DestroyTooltip();
}

void TooltipControl::DestroyTooltip() {
  if (isAutoCreated && Parent()) Parent()->Destroy();
}

void TooltipControl::OnConstructed() {
  Control::OnConstructed();
  fade->duration = FadeDuration;
  fade->onProgress = {static_cast<Control*>(this), &Control::SetAlpha};
  fade->OnFinish() += {this, &TooltipControl::OnFaded};
  AutoDispose(fade);
  stay->duration = DefaultDuration;
  stay->OnFinish() += {this, &TooltipControl::ToggleTooltip};
  AutoDispose(stay);
}

void TooltipControl::OnStart() {
  Control::OnStart();
  RefreshTooltipPosition();
}

void TooltipControl::OnStartInRuntime() {
  Control::OnStartInRuntime();
  Click() += {this, &TooltipControl::ToggleTooltip};
  if (isTooltipShown) return;
  SetAlpha(0);
  SetClickable(false);
}

void TooltipControl::OnSizeChanged() {
  Control::OnSizeChanged();
  RefreshTooltipPosition();
}

void TooltipControl::Update(float) {
  if (!refreshTextCallbackOnUpdate || !tooltipTextCallback) return;
  const std::string text = tooltipTextCallback();
  if (text.empty()) return Destroy();
  tooltipLabel->SetText(text);
}

void TooltipControl::ToggleTooltip() {
  isTooltipShown = !isTooltipShown;
  if (isTooltipShown && tooltipTextCallback) tooltipLabel->SetText(tooltipTextCallback());
  SetClickable(isTooltipShown);
  stay->Stop();
  fade->Stop();
  fade->startValue = Alpha();
  fade->endValue = isTooltipShown ? 1 : 0;
  fade->Start();
  if (isTooltipShown) stay->Start();
}

void TooltipControl::OnFaded() {
  if (!isTooltipShown) DestroyTooltip();
}

void TooltipControl::SetTooltip(const std::string& text, std::string tag) {
  tooltipLabel->SetText(text);
  tooltipTag = std::move(tag);
}

void TooltipControl::SetTooltipCallback(TextCallback callback, bool callOnUpdate) {
  tooltipTextCallback = std::move(callback);
  refreshTextCallbackOnUpdate = callOnUpdate;
}

void TooltipControl::SetTooltipPosition(TooltipPositionType value) {
  tooltipPosition = value;
  RefreshTooltipPosition();
}

void TooltipControl::SetTopArrowHorizontalOffset(float percents) { MoveArrow(*topArrow, percents); }

void TooltipControl::SetBottomArrowHorizontalOffset(float percents) { MoveArrow(*bottomArrow, percents); }

void TooltipControl::RefreshTooltipPosition() {
  if (!tooltipLabel) return;  // its skin is being applied
  using enum TooltipPositionType;
  leftArrowGroup->SetVisibleAndIncludeInLayout(tooltipPosition == Left);
  rightArrowGroup->SetVisibleAndIncludeInLayout(tooltipPosition == Right);
  topArrowGroup->SetVisibleAndIncludeInLayout(tooltipPosition == Top);
  bottomArrowGroup->SetVisibleAndIncludeInLayout(tooltipPosition == Bottom);
  if (tooltipPosition == AutoHorizontal || tooltipPosition == AutoVertical) return;

  const float gap = App() ? App()->Settings()->ConvertScaledPixelsToPixels(Gap) : 0;
  const auto place = std::make_shared<ui::AlignmentItemSettings>();
  switch (tooltipPosition) {
    case Left: place->SetLeft(-gap - Size().width); break;
    case Right: place->SetRight(-gap - Size().width); break;
    case Top: place->SetTop(-gap - Size().height); break;
    default: place->SetBottom(-gap - Size().height);
  }
  if (tooltipPosition == Left || tooltipPosition == Right)
    place->SetVerticalCenter(0);
  else
    place->SetHorizontalCenter(0);
  SetItemSettings(place);
}

}  // namespace screens
