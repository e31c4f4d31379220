#include "screens/match/MatchTopControl.h"

#include "model/user/UserDataWrapper.h"

namespace screens {

void MatchTopControl::Describe(base::Description<MatchTopControl>& type) {
  using Self = MatchTopControl;
  type.Name("MatchTopControl").Base<Control>();
  ui::SkinParts<&Self::playerTeamName, &Self::homeScoreLabel, &Self::awayScoreLabel, &Self::opponentTeamName>(type);
}

void MatchTopControl::InitializeAll(const match::MatchData& matchData) {
  if (matchData.homeUser) playerTeamName->SetText(matchData.homeUser->clubData.name);
  if (matchData.awayUser) opponentTeamName->SetText(matchData.awayUser->clubData.name);
  RefreshScoreText(matchData);
}

void MatchTopControl::RefreshScoreText(const match::MatchData& matchData) {
  const auto show = [](ui::Label& label, int32_t& old, int32_t score) {
    if (std::exchange(old, score) != score) label.SetText(std::to_string(score));
  };
  show(*homeScoreLabel, shown.homeScore, matchData.matchScore.homeScore);
  show(*awayScoreLabel, shown.awayScore, matchData.matchScore.awayScore);
}

}  // namespace screens
