#include "screens/results/CompetitionInfoPopup.h"

#include "ui/skins/SkinProgram.h"

namespace screens {
namespace {

constexpr const char* Titles[] = {"cup_rules_title", "league_rules_title", "cl_rules_title"};

}  // namespace

void CompetitionInfoPopup::Describe(base::Description<CompetitionInfoPopup>& type) {
  type.Name("CompetitionInfoPopup").Base<ScrollableInfoPopup>();
  ui::SkinParts<&CompetitionInfoPopup::skipButton>(type);
}

void CompetitionInfoPopup::OnConstructed(CompetitionType competition, bool isFirstTime) {
  ScrollableInfoPopup::OnConstructed();
  isFirstTimeOpening = isFirstTime;
  PopupTitleLabel().SetKey(Titles[int(competition)]);
  std::vector<CompetitionInfoListItem::CompetitionInfoListItemData> slides;
  for (int32_t i = 0; i < CompetitionInfoListItem::NumberOfSlides(competition); ++i) slides.push_back({i, competition});
  Slides().SetDataProvider(ui::MakeDataList(slides));
  SafeSubscribe(skipButton->Click(), {static_cast<DisplayableControl*>(this), &DisplayableControl::Close});
}

void CompetitionInfoPopup::OnContentChanged(int shownSlide) {
  skipButton->SetVisible(!isFirstTimeOpening && shownSlide + 1 < Slides().Count());
}

}  // namespace screens
