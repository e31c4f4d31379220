#include "screens/home/HomeCompetitionControl.h"

#include <algorithm>

#include "content/text/QvLocalization.h"
#include "model/texts/NumbersUtil.h"
#include "model/texts/TimeUtilsKx.h"
#include "model/trophyroad/TrophyRoadModel.h"
#include "model/visuals/VisualSettings.h"
#include "platform/frame/Clock.h"
#include "ui/skins/SkinProgram.h"

namespace screens {
namespace {

using Communication::MatchType;

constexpr int LeaguePlaces = 16;  // whoever is below them is as far from the trophy as the last
constexpr base::TimeSpan TimeToStart{base::TicksPerMinute};  // a match of the champions league
constexpr ui::UiColor PlayColor = ui::UiColor::FromRgb(0xFFF900);

struct Look {
  const char *name, *division, *panel, *grayPanel, *info;
};

const Look& LookOf(MatchType type) {
  static constexpr Look Cup = {"home_sub_screen_cup", "cup_division_name_{0}", "UI/Competitions/Home/Panel_Cup.png",
                               "UI/HomeScreen/cup_gray.png", "home_sub_screen_competition_qualify_info"};
  static constexpr Look League = {"home_sub_screen_league", "league_division_name_{0}",
                                  "UI/Competitions/Home/Panel_Leagues.png", "UI/HomeScreen/league_gray.png",
                                  "home_sub_screen_league_unlock_info"};
  static constexpr Look ChampionsLeague = {
      "home_sub_screen_champions_league", "cl_division_name_{0}", "UI/Competitions/Home/Panel_ChampionsLeague.png",
      "UI/HomeScreen/champions_league_gray.png", "home_sub_screen_competition_unlock_info"};
  switch (type) {
    case MatchType::Cup: return Cup;
    case MatchType::League: return League;
    case MatchType::ChampionsLeague: return ChampionsLeague;
    default: throw base::ArgumentOutOfRangeException("Wrong competition type " + base::ToText(type) + "!");
  }
}

std::string WithNumber(std::string key, int32_t number) {
  return key.replace(key.find("{0}"), 3, std::to_string(number));
}

std::string HowToUnlockCup() {
  const auto milestone = model::TrophyRoadModel::Instance().MilestoneWith(Communication::NewFeatureType::CupFeature);
  if (!milestone) return "";
  return content::QvLocalization::Get(LookOf(MatchType::Cup).info,
                                      model::NumbersUtil::ConvertNumberToKMBString(milestone->Fans()));
}

void AskFor(MatchType type) {
  if (auto& cup = model::CupModel::Instance(); type == MatchType::Cup && !cup.IsLoading()) cup.GetCup();
  if (auto& league = model::LeagueModel::Instance(); type == MatchType::League && !league.IsLoading())
    league.GetLeague();
  if (auto& cl = model::ChampionsLeagueModel::Instance(); type == MatchType::ChampionsLeague && !cl.IsLoading())
    cl.GetChampionsLeague();
}

}  // namespace

void HomeCompetitionControl::Describe(base::Description<HomeCompetitionControl>& type) {
  using Self = HomeCompetitionControl;
  type.Name("HomeCompetitionControl").Base<Control>();
  ui::SkinParts<&Self::background, &Self::emblem, &Self::titleBackground, &Self::buttonBackground, &Self::trophyImage,
                &Self::competitionLevel, &Self::competitionName, &Self::titleLabel, &Self::subtitleLabel,
                &Self::matchTimeTitleLabel, &Self::matchTimeLabel, &Self::buttonLabel, &Self::infoLabel,
                &Self::matchTimeGroup, &Self::button, &Self::winnerGroup, &Self::slider>(type);
}

void HomeCompetitionControl::SetInfo(const CompetitionPreviewData& competitionPreviewData) {
  data = competitionPreviewData;
  const Look& look = LookOf(data.competitionType);
  background->SetSource(data.IsOpen() ? look.panel : look.grayPanel);
  infoLabel->SetVisible(!data.IsOpen());
  data.competitionType == MatchType::Cup ? infoLabel->SetText(HowToUnlockCup()) : infoLabel->SetKey(look.info);
  SetName();
  SetTitleGroup();
  SetMatchTimer();
  SetButtonState();
  SetSlider();
  if (!timer) timer = StartRepeatingTimer(1, {this, &HomeCompetitionControl::OnSecondPassed});
}

void HomeCompetitionControl::OnSecondPassed() {
  SetMatchTimer();
  if (data.competitionType == MatchType::ChampionsLeague) SetButtonState();  // its matches begin and end by the clock
}

void HomeCompetitionControl::SetName() {
  const Look& look = LookOf(data.competitionType);
  competitionName->SetKey(look.name);
  competitionLevel->SetVisible(data.divisionId > 0);
  if (data.divisionId > 0) competitionLevel->SetKey(WithNumber(look.division, data.divisionId - 1));

  const auto& visuals = model::VisualSettings::I();
  if (data.competitionType == MatchType::Cup)
    emblem->SetSource(visuals.cupEmblemSrc);
  else if (data.competitionType == MatchType::ChampionsLeague)
    emblem->SetSource(visuals.championsLeagueEmblemSrc);
  else
    emblem->SetSource(data.divisionId > 0 ? visuals.GetDivisionEmblemSrc(data.divisionId)
                                          : visuals.lockedLeagueEmblemSrc);
}

void HomeCompetitionControl::SetTitleGroup() {
  subtitleLabel->SetVisibleAndIncludeInLayout(false);
  winnerGroup->SetVisible(false);
  titleBackground->SetColor(ui::UiColor::Black);
  if (data.isLocked) return titleLabel->SetKey("home_sub_screen_competition_locked");
  if (!data.isQualified) return titleLabel->SetKey("home_sub_screen_competition_qualify");

  const bool isOver = data.PlayedAllMatchesInLastRound();
  if (isOver && data.IsWinner()) {
    trophyImage->SetSource(model::VisualSettings::I().GetCompetitionTrophy(data.competitionType));
    winnerGroup->SetVisible(true);
    return titleLabel->SetKey("home_sub_screen_competition_winner");
  }
  if (data.competitionType == MatchType::League) {
    subtitleLabel->SetVisibleAndIncludeInLayout(true);
    subtitleLabel->SetKey("home_sub_screen_competition_rank");
    return titleLabel->SetText(std::to_string(data.tableRank));
  }
  if (isOver) return titleLabel->SetKey("CompetitionEndPopup_RunnerUpLabel");

  const bool isCup = data.competitionType == MatchType::Cup;
  const std::string round =
      WithNumber(isCup ? "CupGameMode_Round{0}Label" : "CLGameMode_Round{0}Label", data.myRoundIndex);
  if (data.IsKnockedOut()) {
    titleBackground->SetColor(ui::UiColor::Red);
    titleLabel->SetKey("home_sub_screen_competition_knocked_out");
  } else if (!isCup && model::ChampionsLeagueDataWrapper::IsRoundGroupStage(data.myRoundIndex)) {
    titleLabel->SetKey("CLGameMode_GroupStage");
  } else {
    return titleLabel->SetKey(round);
  }
  subtitleLabel->SetVisibleAndIncludeInLayout(true);
  subtitleLabel->SetKey(round);
}

void HomeCompetitionControl::SetMatchTimer() {
  const bool isOver = data.PlayedAllMatchesInLastRound();
  matchTimeGroup->SetVisible(data.IsOpen() && !(isOver && data.IsWinner()));
  if (!data.IsOpen()) return;
  if (!matchTimeGroup->Visible()) return AskAfter(data.seasonEndTime);
  matchTimeTitleLabel->SetVisibleAndIncludeInLayout(true);
  if (isOver || data.IsKnockedOut())
    return ShowCountdown("home_sub_screen_competition_next_season", data.seasonEndTime);
  if (data.competitionType == MatchType::ChampionsLeague) return SetChampionsLeagueTimer();

  const int32_t matchesLeft = data.matchesInRound - data.matchesPlayedInThisRound;
  if (matchesLeft < 1) return ShowCountdown("home_sub_screen_competition_next_match", data.roundEndTime);
  matchTimeTitleLabel->SetVisibleAndIncludeInLayout(false);
  matchTimeLabel->SetText(content::QvLocalization::Get("home_sub_screen_competition_matches", matchesLeft));
  AskAfter(data.roundEndTime);  // he has missed them
}

void HomeCompetitionControl::SetChampionsLeagueTimer() {
  const base::DateTime now = platform::UtcNow();
  const auto match = data.nextMatchTime;
  const bool canStart = data.CanStartNextMatch();
  matchTimeGroup->SetVisible(match && (canStart || *match >= now));
  if (!matchTimeGroup->Visible())
    return AskAfter(match && !data.isKickOffOpen ? *match + TimeToStart : data.roundEndTime);
  if (*match > now) return ShowCountdown("home_sub_screen_competition_next_match", *match);
  ShowCountdown("CompetitionMatch_EndTime", *match + TimeToStart);
}

void HomeCompetitionControl::ShowCountdown(const char* titleKey, base::DateTime end) {
  matchTimeTitleLabel->SetKey(titleKey);
  const base::TimeSpan left = end - platform::UtcNow();
  if (left.TotalSeconds() > 0)
    return matchTimeLabel->SetText(model::TimeUtilsKx::GetRemainingTimeInDaysOrColonSeparated(left));
  matchTimeLabel->SetText("");
  AskAfter(end);
}

void HomeCompetitionControl::AskAfter(base::DateTime end) {
  if (end <= platform::UtcNow()) endWatch.OnPassed(end, [type = data.competitionType] { AskFor(type); });
}

void HomeCompetitionControl::SetButtonState() {
  const bool isRunning = data.IsOpen() && !data.IsKnockedOut() && !data.PlayedAllMatchesInLastRound();
  button->SetVisibleAndIncludeInLayout(isRunning);

  const bool canPlay = data.competitionType == MatchType::ChampionsLeague
                           ? data.CanStartNextMatch()
                           : data.matchesInRound != data.matchesPlayedInThisRound;
  buttonBackground->SetSource(canPlay ? "UI/Common/Buttons/Button_White.png" : "UI/Common/Buttons/btn outline.png");
  buttonBackground->SetColor(canPlay ? PlayColor : ui::UiColor::White);
  buttonLabel->SetKey(canPlay ? "home_sub_screen_competition_play" : "home_sub_screen_competition_enter");
  buttonLabel->SetColor(canPlay ? ui::UiColor::Black
                                : model::VisualSettings::GetCompetitionColor(data.competitionType));
}

void HomeCompetitionControl::SetSlider() {
  const bool isRunning = data.IsOpen() && !data.IsKnockedOut() && !data.PlayedAllMatchesInLastRound();
  slider->SetVisibleAndIncludeInLayout(isRunning);
  if (!isRunning) return;
  if (data.competitionType == MatchType::League)
    slider->SetProgress(std::max(1 - float(data.tableRank - 1) / (LeaguePlaces - 1), 0.f));
  else
    slider->SetProgress(data.maxRounds < 1 ? 0 : float(data.competitionRoundIndex) / float(data.maxRounds));
  slider->SetCompetition(data.competitionType);
}

}  // namespace screens
