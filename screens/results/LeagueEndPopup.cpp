#include "screens/results/LeagueEndPopup.h"

#include <algorithm>

#include "content/text/QvLocalization.h"
#include "model/competitions/DivisionModel.h"
#include "model/competitions/LeagueModel.h"
#include "model/packs/PackModel.h"
#include "model/packs/PackOpeningData.h"
#include "model/popups/PopupFor.h"
#include "model/rewards/RewardWrappers.h"
#include "platform/device/Guid.h"
#include "screens/kit/Rows.h"
#include "screens/league/DivisionChangePopup.h"
#include "screens/results/CompetitionLook.h"
#include "screens/results/PulseSign.h"
#include "world/sample/World.h"

namespace screens {
namespace {

constexpr ui::UiColor NotQualifiedColor = ui::UiColor::FromRgb(0x8E8E8E);

bool IsMe(const std::shared_ptr<const model::LeagueUserInfoWrapper>& club) { return club->isMe; }

}  // namespace

void LeagueEndPopup::Describe(base::Description<LeagueEndPopup>& type) {
  using Self = LeagueEndPopup;
  type.Name("LeagueEndPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::currentLeagueEmblem, &Self::currentLeagueName, &Self::topTeamsList, &Self::bottomResultsLabel,
                &Self::myLeagueItem, &Self::chEmblemGroup, &Self::chLeagueGlowImage, &Self::chLeagueBackImage,
                &Self::chLeagueTitleLabel, &Self::chLeagueStatusLabel>(type);
}

void LeagueEndPopup::OnConstructed(Result newResult, bool isOnlyTest) {
  TellmarBlurFullscreenPopup::OnConstructed();
  isTest = isOnlyTest;
  result = newResult ? std::move(newResult)
                     : std::make_shared<model::PreviousLeagueResultWrapper>(*Communication::SampleLeagueResult());
  const CompetitionLook look(Communication::MatchType::League, result->previousDivision->divisionId);
  currentLeagueEmblem->SetSource(look.emblem);
  currentLeagueName->SetText(look.name);
  topTeamsList->SetDataProvider(CopiesOf(result->topTeams));
  ShowMyRow();

  const int32_t places = result->previousDivision->championsLeagueQualifierPosition;
  const bool isQualified = result->previousPosition < places;
  chEmblemGroup->SetAlpha(isQualified ? 1 : 0.5f);
  chLeagueGlowImage->SetVisible(isQualified);
  chLeagueBackImage->SetVisible(isQualified);
  chLeagueTitleLabel->SetColor(isQualified ? ui::UiColor::Black : NotQualifiedColor);
  chLeagueStatusLabel->SetText(isQualified ? content::QvLocalization::Get("LeagueEndPopup_QualifiedLabel")
                                           : content::QvLocalization::Get("LeagueEndPopup_NotQualifiedLabel", places));
}

void LeagueEndPopup::OnStart() {
  TellmarBlurFullscreenPopup::OnStart();
  if (chLeagueGlowImage->Visible()) PulseSign(*chEmblemGroup, 2);
}

void LeagueEndPopup::ShowMyRow() {
  const auto& table = model::LeagueModel::Instance().LeagueList();
  const auto mine = std::ranges::find_if(table, IsMe);
  const bool isBelow = std::ranges::none_of(result->topTeams, IsMe) && mine != table.end();
  bottomResultsLabel->SetVisibleAndIncludeInLayout(isBelow);
  myLeagueItem->SetVisibleAndIncludeInLayout(isBelow);
  if (!isBelow) return;
  model::LeagueUserInfoWrapper row = **mine;
  row.position = result->previousPosition;
  row.points = result->previousPoints;
  row.divisionId = result->previousDivision->divisionId;
  myLeagueItem->SetData(std::move(row));
}

void LeagueEndPopup::OnClosingFinished() {
  TellmarBlurFullscreenPopup::OnClosingFinished();
  if (isTest) return;
  const auto showDivision = [result = result] { DivisionChangePopup::Queue(result); };
  const auto packs =
      result->rewards ? result->rewards->Packs() : std::vector<std::shared_ptr<Communication::PackContentInfo>>();
  if (packs.empty() || !packs.front()) return showDivision();
  model::PackModel::TrackPackAction(*packs.front(), model::PackModel::PackActionType::CLAIM_ON_LEAGUE_END,
                                    platform::NewGuid());
  model::OpenPopupFor(model::PackOpening{
      std::make_shared<model::PackOpeningData>(model::PackContentInfoWrapper(*packs.front())), showDivision});
}

}  // namespace screens
