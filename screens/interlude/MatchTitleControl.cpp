#include "screens/interlude/MatchTitleControl.h"

#include "content/text/LocalizationStringExtensions.h"
#include "content/text/QvLocalization.h"

namespace screens {

using content::QvLocalization;
using match::MatchType;

void MatchTitleControl::Describe(base::Description<MatchTitleControl>& type) {
  using Self = MatchTitleControl;
  type.Name("MatchTitleControl").Base<VerticalGroup>();
  ui::SkinParts<&Self::matchTypeLabel, &Self::matchTypeSubLabel>(type);
}

void MatchTitleControl::SetMatch(const match::MatchData& matchData) {
  const auto show = [&](const std::string& title, const std::string& levels, bool hasLevel = true) {
    matchTypeLabel->SetText(content::ToUpper(title));
    matchTypeSubLabel->SetVisibleAndIncludeInLayout(hasLevel);
    if (hasLevel)
      matchTypeSubLabel->SetText(
          content::ToUpper(QvLocalization::Get(levels + std::to_string(std::max(matchData.matchLevel - 1, 0)))));
  };
  switch (matchData.type) {
    case MatchType::Tutorial: return show(QvLocalization::Get("HomeScreen_FriendlyMatch"), "", false);
    case MatchType::Stadium:
    case MatchType::PlaySession: return show(QvLocalization::Get("MatchType_Stadium"), "StadiumName_Level");
    case MatchType::Cup: return show(QvLocalization::Get("MatchType_Cup"), "cup_division_name_");
    case MatchType::League: return show(QvLocalization::Get("MatchType_League"), "league_division_name_");
    case MatchType::ChampionsLeague:
      return show(QvLocalization::Get("MatchType_ChampionsLeague"), "cl_division_name_",
                  matchData.matchInfo.isKnockoutMatch);
    default: return;
  }
}

}  // namespace screens
