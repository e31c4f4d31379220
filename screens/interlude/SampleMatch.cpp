#include "screens/interlude/SampleMatch.h"

#include "model/user/UserModel.h"

namespace screens {

match::MatchData SampleMatch() {
  constexpr int32_t Highlights = 8, Difficulties = 3;
  match::MatchData sample;
  sample.type = match::MatchType::League;
  sample.matchLevel = 2;
  sample.isUserHome = true;
  sample.homeUser = sample.awayUser = model::UserModel::Instance().Data();
  sample.matchScore = {2, 1};
  for (int32_t i = 0; i < Highlights; ++i)
    sample.highlightData.highlights.push_back(std::make_shared<match::Highlight>(match::Highlight{
        .highlightIndex = i,
        .minute = 11 * (i + 1),
        .highlightOutcome = match::HighlightOutcome(i + 1),
        .isHomeAttacking = i % 2 == 0,
        .highlightScenario = match::HighlightScenario{.difficulty = match::ScenarioDifficulty(i * i % Difficulties)}}));
  return sample;
}

}  // namespace screens
