#include "screens/kit/TabHolder.h"

#include <algorithm>
#include <cmath>

namespace screens {
namespace {

constexpr float SlideSeconds = 0.3f;
constexpr float ShareThatTurns = 0.2f;  // of a page; a shorter swipe slides back

}  // namespace

void TabHolder::Describe(base::Description<TabHolder>& type) {
  using Self = TabHolder;
  type.Name("TabHolder").Base<Control>();
  type.Field<&Self::ButtonBackColor>("ButtonBackColor").Field<&Self::StartingIndex>("StartingIndex");
  ui::SkinParts<&Self::pages, &Self::footerArrow, &Self::footerButtonsList, &Self::spinnerControl>(type);
}

void TabHolder::OnConstructed() {
  Control::OnConstructed();
  SafeSubscribe(footerButtonsList->SelectionChanged(), {this, &TabHolder::OnTabSelected});
  SafeSubscribe(pages->MousePress(), {this, &TabHolder::StopSlide});
  SafeSubscribe(ui::EventProperty{*pages, ui::MouseEvents::Release}, {this, &TabHolder::OnRelease});
  SafeSubscribe(ui::EventProperty{*pages, ui::ScrollEvents::ProgressChanged}, {this, &TabHolder::PlaceArrow});
}

void TabHolder::OnStart() {
  Control::OnStart();
  SetSelectedIndex(StartingIndex);
}

void TabHolder::OnSizeChanged() {
  Control::OnSizeChanged();
  if (!pages) return;
  for (const auto& page : pages->ContentHolder().Children()) page->SetWidth(Size().width);
  pages->SetProgress({StepBetweenPages() * std::max(SelectedIndex(), 0), 0});
  PlaceArrow();
}

void TabHolder::SetButtonList(const std::vector<std::string>& titles, bool enableJustFirstTab,
                              const std::vector<std::string>& imagePaths) {
  std::vector<GameModeButton::GameModeButtonData> buttons;
  for (size_t i = 0; i < titles.size(); ++i)
    buttons.push_back({titles[i], ButtonBackColor, enableJustFirstTab && i > 0,
                       imagePaths.empty() ? std::string() : imagePaths.at(i)});
  footerButtonsList->SetDataProvider(ui::MakeDataList(buttons));
}

void TabHolder::SetSpinnerActive(bool isLoading) {
  spinnerControl->SetVisible(isLoading);
  spinnerControl->SetClickable(isLoading);
  pages->SetVisible(!isLoading);
}

float TabHolder::StepBetweenPages() const {
  const int count = pages->ContentHolder().ChildCount();
  return count < 2 ? 0 : 1.0f / float(count - 1);
}

void TabHolder::OnRelease() {
  const float step = StepBetweenPages();
  if (step == 0) return;
  const float moved = pages->Progress().x / step - float(SelectedIndex());  // in pages
  if (std::abs(moved) < ShareThatTurns) return SlideTo(SelectedIndex());
  const int turned = int(std::copysign(std::ceil(std::abs(moved)), moved));
  const int target = std::clamp(SelectedIndex() + turned, 0, pages->ContentHolder().ChildCount() - 1);
  if (target == SelectedIndex()) return SlideTo(target);
  SetSelectedIndex(target);
}

void TabHolder::OnTabSelected() { SlideTo(SelectedIndex()); }

void TabHolder::SlideTo(int index) {
  StopSlide();
  slide = std::make_shared<ui::Animation>();
  slide->startValue = pages->Progress().x;
  slide->endValue = StepBetweenPages() * float(index);
  slide->duration = SlideSeconds;
  slide->easing = [](float time) { return std::sqrt(time); };
  slide->onProgress = [this](float progress) { pages->SetProgress({progress, 0}); };
  AutoDispose(slide);
  slide->Start();
}

void TabHolder::StopSlide() {
  if (const auto stopped = std::exchange(slide, nullptr)) stopped->Stop();
}

void TabHolder::PlaceArrow() {
  const ui::ListItem* first = footerButtonsList->GetListItem(0);
  const ui::ListItem* last = footerButtonsList->GetListItem(pages->ContentHolder().ChildCount() - 1);
  if (!first || !last || first == last) return;
  const auto center = [](const ui::Control& button) { return button.GlobalPosition().x + button.Size().width / 2; };
  const float x = std::lerp(center(*first), center(*last), pages->Progress().x);
  footerArrow->SetGlobalPosition({x - footerArrow->Size().width / 2, footerArrow->GlobalPosition().y, 0});
}

}  // namespace screens
