#include "screens/results/CompetitionInfoListItem.h"

#include <span>

namespace screens {
namespace {

constexpr const char* CupImageSources[] = {"UI/Competitions/Trophy_Cup.png", "UI/Competitions/Info/FTUE01_Image.png",
                                           "UI/Competitions/Info/FTUE_Brackets(Cup).png"};
constexpr const char* LeagueImageSources[] = {
    "UI/Competitions/Trophy_League.png", "UI/Competitions/Info/FTUE_MatchUp.png",
    "UI/Competitions/Info/FTUE_League_Fixtures.png", "UI/Competitions/Info/FTUE_League_Table.png",
    "UI/Competitions/Trophy_League.png"};
constexpr const char* ClImageSources[] = {"UI/Competitions/Trophy_CHL.png", "UI/Competitions/Info/FTUE_TeamEmblems.png",
                                          "UI/Competitions/Info/FTUE_CHLTable.png",
                                          "UI/Competitions/Info/FTUE_Brackets(CHL).png"};

struct Rules {
  std::span<const char* const> images;
  std::string textKey;  // before the number of the slide
};

Rules RulesOf(CompetitionType competition) {
  switch (competition) {
    case CompetitionType::Cup: return {CupImageSources, "cupRules_text"};
    case CompetitionType::League: return {LeagueImageSources, "leagueRules_text"};
    case CompetitionType::ChampionsLeague: return {ClImageSources, "clRules_text"};
  }
  throw base::ArgumentOutOfRangeException("competition");
}

}  // namespace

void CompetitionInfoListItem::Describe(base::Description<CompetitionInfoListItem>& type) {
  using Self = CompetitionInfoListItem;
  type.Name("CompetitionInfoListItem").Base<ListItem>();
  ui::SkinParts<&Self::infoText, &Self::infoImage, &Self::leagueRewardsGroup>(type);
}

int32_t CompetitionInfoListItem::NumberOfSlides(CompetitionType competition) {
  return int32_t(RulesOf(competition).images.size());
}

void CompetitionInfoListItem::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (!Data()) SetData(CompetitionInfoListItemData{3, CompetitionType::League});
}

void CompetitionInfoListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto& slide = ui::GetData<CompetitionInfoListItemData>(Data());
  const Rules rules = RulesOf(slide.competitionType);
  infoText->SetKey(rules.textKey + std::to_string(slide.index + 1));
  infoImage->SetSource(rules.images[size_t(slide.index)]);
  const bool isLast = slide.index + 1 == NumberOfSlides(slide.competitionType);
  leagueRewardsGroup->SetVisible(isLast && slide.competitionType == CompetitionType::League);
}

}  // namespace screens
