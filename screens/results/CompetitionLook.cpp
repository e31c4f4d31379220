#include "screens/results/CompetitionLook.h"

#include "content/text/LocalizationStringExtensions.h"
#include "content/text/QvLocalization.h"
#include "model/visuals/VisualSettings.h"

namespace screens {

using Communication::MatchType;

CompetitionLook::CompetitionLook(MatchType competition, int32_t divisionId)
    : trophy(model::VisualSettings::I().GetCompetitionTrophy(competition)),
      color(model::VisualSettings::GetCompetitionColor(competition)) {
  const auto& visuals = model::VisualSettings::I();
  const char* key = "league_division_name_";
  emblem = visuals.GetDivisionEmblemSrc(divisionId);
  if (competition == MatchType::Cup) {
    key = "cup_division_name_";
    emblem = visuals.cupEmblemSrc;
  } else if (competition == MatchType::ChampionsLeague) {
    key = "cl_division_name_";
    emblem = visuals.championsLeagueEmblemSrc;
  }
  name = content::ToUpper(content::QvLocalization::Get(key + std::to_string(divisionId - 1)));
}

}  // namespace screens
