#include "screens/kit/ScrollableHeroTileList.h"

#include "ui/skins/SkinProgram.h"

namespace screens {

void ScrollableHeroTileList::Describe(base::Description<ScrollableHeroTileList>& type) {
  using Self = ScrollableHeroTileList;
  type.Name("ScrollableHeroTileList").Base<Control>();
  type.Field<&Self::HidePrevNextButtons>("HidePrevNextButtons");
  type.Property<&Self::ItemInstantiator, &Self::SetItemInstantiator>("ItemInstantiator");
  ui::SkinParts<&Self::scrollTileList, &Self::previousButton, &Self::nextButton>(type);
}

void ScrollableHeroTileList::OnConstructed() {
  Control::OnConstructed();
  SafeSubscribe(previousButton->Click(), {this, &ScrollableHeroTileList::OnPreviousButtonClick});
  SafeSubscribe(nextButton->Click(), {this, &ScrollableHeroTileList::OnNextButtonClick});
  SafeSubscribe({*scrollTileList, ScrollTileList::ContentChanged},
                {this, &ScrollableHeroTileList::RefreshButtonsState});
}

void ScrollableHeroTileList::OnStart() {
  Control::OnStart();
  RefreshButtonsState();
}

void ScrollableHeroTileList::RefreshButtonsState() {
  UpdateButtonData(*previousButton, scrollTileList->SelectedIndex() - 1);
  UpdateButtonData(*nextButton, scrollTileList->SelectedIndex() + 1);
}

void ScrollableHeroTileList::UpdateButtonData(ui::Button& button, int index) const {
  const bool isShown = !HidePrevNextButtons && index >= 0 && index < scrollTileList->Count();
  button.SetVisible(isShown);
  button.SetEnabled(isShown);
  if (isShown) button.SetText(ui::TextOf(scrollTileList->DataProvider()->at(size_t(index))));
}

}  // namespace screens
