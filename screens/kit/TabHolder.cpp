#include "screens/kit/TabHolder.h"

#include <cmath>

#include "platform/render/PictureStream.h"

namespace screens {

void TabHolder::Describe(base::Description<TabHolder>& type) {
  using Self = TabHolder;
  type.Name("TabHolder").Base<Control>();
  type.Field<&Self::ButtonBackColor>("ButtonBackColor").Field<&Self::StartingIndex>("StartingIndex");
  ui::SkinParts<&Self::pages, &Self::footerArrow, &Self::footerButtonsList, &Self::spinnerControl>(type);
}

void TabHolder::OnConstructed() {
  Control::OnConstructed();
  slide.emplace(*pages);
  SafeSubscribe(footerButtonsList->SelectionChanged(), {this, &TabHolder::OnTabSelected});
  SafeSubscribe(pages->MousePress(), [this] { slide->Stop(); });
  SafeSubscribe(ui::EventProperty{*pages, ui::MouseEvents::Release}, {this, &TabHolder::OnRelease});
  SafeSubscribe(ui::EventProperty{*pages, ui::ScrollEvents::ProgressChanged}, {this, &TabHolder::PlaceArrow});
  SafeSubscribe(*footerButtonsList, footerButtonsList->ChildrenLayouted, {this, &TabHolder::PlaceArrow});
}

void TabHolder::OnStart() {
  Control::OnStart();
  SetSelectedIndex(StartingIndex);
}

void TabHolder::OnSizeChanged() {
  Control::OnSizeChanged();
  if (!pages) return;
  for (const auto& page : pages->ContentHolder().Children()) page->SetWidth(Size().width);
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

void TabHolder::ShowAtOnce(int index) {
  SetSelectedIndex(index);
  slide->JumpTo(index);
}

void TabHolder::SetSpinnerActive(bool isLoading) {
  if (spinnerControl->Visible() && !isLoading) platform::PictureStream::ShowWhole();
  spinnerControl->SetVisible(isLoading);
  spinnerControl->SetClickable(isLoading);
  pages->SetVisible(!isLoading);
}

void TabHolder::OnRelease() {
  const int target = slide->PageAfterSwipe(SelectedIndex());
  if (target == SelectedIndex()) return slide->SlideTo(target);
  SetSelectedIndex(target);
}

void TabHolder::OnTabSelected() { slide->SlideTo(SelectedIndex()); }

void TabHolder::PlaceArrow() {
  const ui::ListItem* first = footerButtonsList->GetListItem(0);
  const ui::ListItem* last = footerButtonsList->GetListItem(pages->ContentHolder().ChildCount() - 1);
  if (!first || !last || first == last) return;
  const auto center = [this](const ui::Control& button) {
    const ui::UiBounds place = BoundsOf(button);
    return place.x + place.width / 2;
  };
  const float x = std::lerp(center(*first), center(*last), pages->Progress().x);
  const auto place = std::make_shared<ui::AlignmentItemSettings>(
      dynamic_cast<const ui::AlignmentItemSettings&>(*footerArrow->ItemSettings()));
  place->SetLeft(x - footerArrow->Size().width / 2);
  footerArrow->SetItemSettings(place);
}

}  // namespace screens
