/*
 * Shows one match as a row: both sides are filled by the same code, and the middle depends on
 * whether the match is finished. OnDataChanged hands each side's controls to ShowSide, then either
 * ShowResult judges the score from the user's point of view or a pending badge is prepared. Both
 * ways end in ShowBadge, which sets text and colour together.
 */
#include "screens/teams/MatchListItem.h"

#include "model/competitions/LeagueModel.h"
#include "model/user/UserIds.h"
#include "model/user/UserModel.h"
#include "model/visuals/ClubEmblems.h"
#include "screens/preview/Sample.h"
#include "screens/teams/ShownRating.h"

namespace screens {
namespace {

// False as long as the user's data isn't there; then no side counts as his, and a finished match
// gets the neutral badge.
bool IsMe(const model::MatchParticipantWrapper& participant) {
  const auto& me = model::UserModel::Instance().Data();
  return me && me->userId == model::UserIdOf(participant);
}

}  // namespace

void MatchListItem::Describe(base::Description<MatchListItem>& type) {
  using Self = MatchListItem;
  type.Name("MatchListItem").Base<ListItem>();
  type.Field<&Self::UserColor>("UserColor").Field<&Self::OtherTeamsColor>("OtherTeamsColor");
  type.Field<&Self::BackgroundColorNextMatch>("BackgroundColorNextMatch");
  type.Field<&Self::BackgroundColorNormal>("BackgroundColorNormal");
  type.Field<&Self::BlueUserNameColor>("BlueUserNameColor");
  ui::SkinParts<&Self::nextMatchLabel, &Self::background, &Self::buffedPlayerVfx, &Self::ovrLabel,
                &Self::ovrDescription1, &Self::dash1, &Self::clubName, &Self::userName, &Self::homeEmblem,
                &Self::scoreLabel, &Self::vsLabel, &Self::resultGroup, &Self::resultImage, &Self::resultLabel,
                &Self::awayEmblem, &Self::clubName2, &Self::userName2, &Self::dash2, &Self::buffedPlayerVfx2,
                &Self::ovrLabel2, &Self::ovrDescription2>(type);
}

void MatchListItem::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (Data()) return;
  // The samples cover the looks of a row: the highlighted next match, if there is one, then all
  // matches of the league, the unplayed ones marked as pending.
  std::vector<MatchListItemData> samples;
  const auto& league = model::LeagueModel::Instance();
  if (league.NextMatch()) samples.push_back({league.NextMatch(), true});
  for (const auto& round : league.Rounds())
    for (const auto& match : round->matches) samples.push_back({match, false, !match->IsFinished()});
  if (!samples.empty()) SetData(Sample(samples));
}

void MatchListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  // The names bind by position, so they must follow the order of the fields in MatchListItemData.
  const auto& [match, isNextMatch, showPending] = ui::GetData<MatchListItemData>(Data());
  nextMatchLabel->SetVisible(isNextMatch);
  background->SetColor(isNextMatch ? BackgroundColorNextMatch : BackgroundColorNormal);
  // The braces fill Side in its order of declaration: four labels, then emblem and dash. Labels
  // swapped here would still compile.
  ShowSide({*ovrLabel, *ovrDescription1, *clubName, *userName, *homeEmblem, *dash1}, *match->homeParticipant,
           isNextMatch);
  ShowSide({*ovrLabel2, *ovrDescription2, *clubName2, *userName2, *awayEmblem, *dash2}, *match->awayParticipant,
           isNextMatch);
  // Both effects are switched off with each new data, whatever the participants' buffs.
  buffedPlayerVfx->Show(false);
  buffedPlayerVfx2->Show(false);

  scoreLabel->SetVisible(match->IsFinished());
  vsLabel->SetVisible(!match->IsFinished());
  // An unplayed match shows its badge only on request. The badge is still set below in that case,
  // but stays hidden with its group.
  resultGroup->SetVisible(match->IsFinished() || showPending);
  if (match->IsFinished())
    ShowResult(*match);
  else
    ShowBadge("MatchResult_Pending", DrawColor);
}

void MatchListItem::ShowSide(const Side& side, const model::MatchParticipantWrapper& participant, bool isNextMatch) {
  const ui::UiColor captions = isNextMatch ? ui::UiColor::Black : BlueUserNameColor;
  // For the user's own side this may differ from the rating that came with the match.
  side.ovr.SetText(std::to_string(ShownRating(model::UserIdOf(participant), participant.ovr)));
  side.ovrDescription.SetColor(captions);
  side.userName.SetColor(captions);
  side.clubName.SetText(participant.clubInfo->Name);
  side.userName.SetText(model::UserModel::ShownName(participant.userInfo->name));
  side.emblem.SetSource(model::PictureOfEmblem(participant.clubInfo->EmblemId));
  // The dash marks the user's side, in the next match too, whereas the captions turn black there
  // for both sides.
  side.dash.SetColor(IsMe(participant) ? UserColor : OtherTeamsColor);
}

void MatchListItem::ShowResult(const model::MatchWrapper& match) {
  // Call this only for a finished match, as the result is dereferenced.
  const int32_t home = match.result->goalsHome, away = match.result->goalsAway;
  scoreLabel->SetText(std::to_string(home) + "-" + std::to_string(away));
  const bool isHome = IsMe(*match.homeParticipant);
  // This comes before the comparison of goals, so a draw between two other clubs reads as
  // finished, not as a draw.
  if (!isHome && !IsMe(*match.awayParticipant)) return ShowBadge("MatchResult_Finished", DrawColor);
  if (home == away) return ShowBadge("MatchResult_Draw", RealDrawColor);
  // True when the winning side is the user's; draws are gone by now. At 1-3 with the user away,
  // both comparisons are false, thus equal, and he has won.
  if ((home > away) == isHome) return ShowBadge("MatchResult_Won", WonColor);
  ShowBadge("MatchResult_Lost", LostColor);
}

void MatchListItem::ShowBadge(const char* key, ui::UiColor color) {
  // Takes a localization key, not finished text.
  resultLabel->SetKey(key);
  resultImage->SetColor(color);
}

}  // namespace screens
