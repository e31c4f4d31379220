#include "screens/cups/RecapPopups.h"

#include "content/text/QvLocalization.h"
#include "screens/results/CompetitionLook.h"
#include "screens/results/SampleResults.h"
#include "screens/teams/MatchListItem.h"

namespace screens {

using content::QvLocalization;

namespace {

// In the first of these rounds, and the one after it.
template <class Recap>
std::shared_ptr<const Recap> SampleRecap(int32_t roundIndex) {
  const auto recap = std::make_shared<Recap>();
  const auto matches = SampleMissedMatches();
  for (int32_t round = roundIndex; round < roundIndex + 2; ++round)
    recap->roundRecaps.push_back(std::make_shared<model::CupRoundRecapWrapper>(round, matches));
  recap->totalMatches = int32_t(2 * matches.size());
  recap->totalFansWon = 120;
  return recap;
}

void ShowMatches(ui::ListControl& list, const model::MatchList& matches) {
  std::vector<MatchListItem::MatchListItemData> rows;
  for (const auto& match : matches) rows.push_back({match});
  list.SetDataProvider(ui::MakeDataList(rows));
}

std::string WithSign(int32_t number) { return (number > 0 ? "+" : "") + std::to_string(number); }

}  // namespace

void CupRecapPopup::Describe(base::Description<CupRecapPopup>& type) {
  using Self = CupRecapPopup;
  type.Name("CupRecapPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::competitionName, &Self::round1Group, &Self::roundLabel1, &Self::matches1, &Self::round2Group,
                &Self::roundLabel2, &Self::matches2, &Self::fansAmount>(type);
}

void CupRecapPopup::OnConstructed(std::shared_ptr<const model::CupRecapWrapper> recap, int32_t divisionId) {
  TellmarBlurFullscreenPopup::OnConstructed();
  if (!recap) recap = SampleRecap<model::CupRecapWrapper>(2);
  competitionName->SetText(CompetitionLook(Communication::MatchType::Cup, divisionId).name);
  fansAmount->SetText(WithSign(recap->totalFansWon));
  const auto show = [&](size_t round, ui::Group& group, ui::Label& label, ui::ListControl& list) {
    const bool exists = round < recap->roundRecaps.size() && !recap->roundRecaps[round]->matches.empty();
    group.SetVisibleAndIncludeInLayout(exists);
    if (!exists) return;
    label.SetKey("CupGameMode_Round" + std::to_string(recap->roundRecaps[round]->roundIndex) + "Label");
    ShowMatches(list, recap->roundRecaps[round]->matches);
  };
  show(0, *round1Group, *roundLabel1, *matches1);
  show(1, *round2Group, *roundLabel2, *matches2);
}

void ClRecapPopup::Describe(base::Description<ClRecapPopup>& type) {
  using Self = ClRecapPopup;
  type.Name("ClRecapPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::totalMatchesLabel, &Self::totalMatcheWinsLabel, &Self::totalMatchLosesLabel, &Self::roundLabel,
                &Self::matchesList, &Self::moreRoundsGroup, &Self::moreRoundsLabel, &Self::fansAmount,
                &Self::pointsGroup, &Self::pointsAmountLabel>(type);
}

void ClRecapPopup::OnConstructed(std::shared_ptr<const model::ChampionsLeagueRecapWrapper> recap) {
  TellmarBlurFullscreenPopup::OnConstructed();
  if (!recap || recap->roundRecaps.empty()) recap = SampleRecap<model::ChampionsLeagueRecapWrapper>(1);
  totalMatchesLabel->SetText(QvLocalization::Get("competitionRecapPopup_totalMatches", recap->totalMatches));
  totalMatcheWinsLabel->SetText(QvLocalization::Get("competitionRecapPopup_totalWin", recap->totalWins));
  totalMatchLosesLabel->SetText(QvLocalization::Get("competitionRecapPopup_totalLosses", recap->totalLosses));

  const auto& last = *recap->roundRecaps.back();
  roundLabel->SetKey("CLGameMode_Round" + std::to_string(last.roundIndex) + "Label");
  ShowMatches(*matchesList, last.matches);
  const auto more = int32_t(recap->roundRecaps.size()) - 1;
  moreRoundsGroup->SetVisibleAndIncludeInLayout(more > 0);
  moreRoundsLabel->SetText(more == 1 ? QvLocalization::Get("competitionRecapPopup_moreRoundsSingleAmount")
                                     : QvLocalization::Get("competitionRecapPopup_moreRoundsAmount", more));
  fansAmount->SetText(WithSign(recap->totalFansWon));
  pointsGroup->SetVisibleAndIncludeInLayout(model::ChampionsLeagueDataWrapper::IsRoundGroupStage(last.roundIndex));
  pointsAmountLabel->SetText("+" + std::to_string(recap->TotalPoints()));
}

}  // namespace screens
