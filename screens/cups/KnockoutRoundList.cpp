#include "screens/cups/KnockoutRoundList.h"

#include <algorithm>

#include "content/text/QvLocalization.h"

namespace screens {

void KnockoutRoundList::Describe(base::Description<KnockoutRoundList>& type) {
  using Self = KnockoutRoundList;
  type.Name("KnockoutRoundList").Base<Control>();
  ui::SkinParts<&Self::scrollList, &Self::roundName>(type);
}

void KnockoutRoundList::OnConstructed() {
  Control::OnConstructed();
  const auto tell = [this] {
    if (!isAligning) Moved(*this);
  };
  scrollList->ContentHolder().PositionChanged() += tell;
  scrollList->SizeChanged += tell;
}

void KnockoutRoundList::SetRound(std::shared_ptr<const model::CupRoundWrapper> newRound,
                                 Communication::MatchType newCompetition, bool isFirst) {
  round = std::move(newRound);
  competition = newCompetition;
  isFirstColumn = isFirst;
  hasTies = false;
  const char* key = competition == Communication::MatchType::Cup ? "CupGameMode_Round" : "CLGameMode_Round";
  roundName->SetText(content::QvLocalization::Get(key + std::to_string(round->roundIndex) + "Label"));
}

void KnockoutRoundList::MakeTies() {
  if (std::exchange(hasTies, true)) return;
  std::vector<KnockoutTie::KnockoutTieData> ties;
  for (const auto& tie : round->ties)
    ties.push_back({tie, competition, isFirstColumn, round->isLastRound, ties.size() % 2 == 0});
  scrollList->SetDataProvider(ui::MakeDataList(ties));
}

float KnockoutRoundList::Center() const {
  const float height = scrollList->ContentHolder().Size().height;
  return height > 0 ? (scrollList->Size().height / 2 - scrollList->ContentHolder().Y()) / height : 0;
}

void KnockoutRoundList::Align(float contentHeight, float center) {
  isAligning = true;
  MakeTies();
  const float view = scrollList->Size().height;
  const float height = std::max(ui::UiDimension(ui::ScaledPixels(contentHeight)).CalculateVertical(*this), view);
  scrollList->ScrollView().SetContentSize(height);
  scrollList->ContentHolder().SetY(std::clamp(view / 2 - center * height, view - height, 0.0f));
  isAligning = false;
}

}  // namespace screens
