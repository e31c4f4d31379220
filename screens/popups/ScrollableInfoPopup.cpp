#include "screens/popups/ScrollableInfoPopup.h"

#include "ui/skins/SkinProgram.h"

namespace screens {

void ScrollableInfoPopup::Describe(base::Description<ScrollableInfoPopup>& type) {
  using Self = ScrollableInfoPopup;
  type.Name("ScrollableInfoPopup").Base<FullscreenPopup>();
  ui::SkinParts<&Self::scrollableHeroTileList, &Self::tapToContinueLabel, &Self::popupTitleLabel, &Self::finishButton,
                &Self::indexList>(type);
}

void ScrollableInfoPopup::OnConstructed() {
  FullscreenPopup::OnConstructed();
  SafeSubscribe({Slides(), ScrollTileList::ContentChanged}, {this, &ScrollableInfoPopup::OnListContentChanged});
  SafeSubscribe(Click(), {this, &ScrollableInfoPopup::OnContentClick});  // also on the words that ask for it
  SafeSubscribe(finishButton->Click(), {static_cast<DisplayableControl*>(this), &DisplayableControl::Close});
}

void ScrollableInfoPopup::OnListContentChanged() {
  const int shown = Slides().SelectedIndex(), last = Slides().Count() - 1;
  tapToContinueLabel->SetVisible(shown != last);
  finishButton->SetVisible(shown == last);
  auto dots = std::make_shared<ui::DataList>();
  for (int i = 0; i <= last; ++i) dots->push_back(i == shown);
  indexList->SetDataProvider(dots);
  OnContentChanged(shown);
}

void ScrollableInfoPopup::OnContentClick() {
  if (Slides().SelectedIndex() + 1 < Slides().Count()) Slides().SetSelectedIndex(Slides().SelectedIndex() + 1);
}

}  // namespace screens
