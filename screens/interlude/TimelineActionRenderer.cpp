#include "screens/interlude/TimelineActionRenderer.h"

#include "base/Text.h"
#include "content/text/QvLocalization.h"
#include "screens/preview/Sample.h"

namespace screens {

using match::HighlightOutcome;

namespace {

// Empty for what has none.
std::string GetIconSource(const TimelineActionRenderer::TimelineActionRendererData& data) {
  using enum HighlightOutcome;
  if (data.isOffside) return "UI/Match/InMatch/MatchTransitionPopup/Icon_Offside.png";
  switch (data.outcome) {
    case Goal: return "UI/Match/InMatch/MatchTransitionPopup/Icon_Goal.png";
    case Goalkeeper:
    case Block: return "UI/Match/InMatch/MatchTransitionPopup/Icon_Saved.png";
    case Tackle:
    case Intercept: return "UI/Match/InMatch/MatchTransitionPopup/Icon_TackleWithCircle.png";
    case Miss:
    case HitPost: return "UI/Match/InMatch/MatchTransitionPopup/Icon_Missed.png";
    case OutOfBounds: return "UI/Match/InMatch/MatchTransitionPopup/Icon_OutofBounds.png";
    case TimeOut:
    case BallNotMoving: return "UI/Match/InMatch/MatchTransitionPopup/Icon_Timer.png";
    case Invalid: break;
  }
  return "";
}

}  // namespace

TimelineActionRenderer::TimelineActionRendererData::TimelineActionRendererData(const match::Highlight& highlight,
                                                                               const match::MatchData& matchData)
    : outcome(highlight.highlightOutcome),
      isSuperChance(highlight.isSuperChance),
      isUser(highlight.isHomeAttacking == matchData.isUserHome) {
  if (highlight.highlightScenario) highlightDifficulty = highlight.highlightScenario->difficulty;
  const auto* last = highlight.highlightActions.Last();
  isOffside = last && last->highlightActionType == match::HighlightActionType::Offside;
  isCounterAttack = last && last->isHomeTeamAction != highlight.isHomeAttacking;
}

void TimelineActionRenderer::Describe(base::Description<TimelineActionRenderer>& type) {
  using Self = TimelineActionRenderer;
  type.Name("TimelineActionRenderer").Base<ListItem>();
  type.Field<&Self::UserReportColor>("UserReportColor").Field<&Self::OpponentReportColor>("OpponentReportColor");
  type.Field<&Self::CurrentColor>("CurrentColor").Field<&Self::NotCompletedUserColor>("NotCompletedUserColor");
  type.Field<&Self::NotCompletedOpponentColor>("NotCompletedOpponentColor");
  ui::SkinParts<&Self::lineImage, &Self::circleImage, &Self::actionIconImage, &Self::counterAttackImage,
                &Self::difficultyLabel>(type);
}

void TimelineActionRenderer::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (Data()) return;
  std::vector<TimelineActionRendererData> samples;
  for (const auto& [outcome, name] : EnumNames(HighlightOutcome{})) {
    samples.emplace_back();
    samples.back().outcome = outcome;
    samples.back().isUser = samples.size() % 2 == 0;
    samples.back().isCounterAttack = outcome == HighlightOutcome::Tackle;
  }
  SetData(Sample(samples));
}

void TimelineActionRenderer::OnDataChanged() {
  constexpr float ScaleWhenNotPlayed = 0.52f;
  ListItem::OnDataChanged();
  const auto& data = ui::GetData<TimelineActionRendererData>(Data());
  const std::string icon = GetIconSource(data);
  lineImage->SetVisibleAndIncludeInLayout(Index() != 0);
  lineImage->SetColor(icon.empty() ? ui::UiColor::White : CurrentColor);
  circleImage->SetColor(icon.empty() ? (data.isUser ? NotCompletedUserColor : NotCompletedOpponentColor)
                                     : (data.isUser ? UserReportColor : OpponentReportColor));
  circleImage->SetUniformScale(icon.empty() ? ScaleWhenNotPlayed : 1);
  actionIconImage->SetSource(icon);
  counterAttackImage->SetVisible(data.isCounterAttack && !icon.empty());
  counterAttackImage->SetColor(data.isUser ? OpponentReportColor : UserReportColor);
  difficultyLabel->SetVisible(!icon.empty());
  const std::string difficulty =
      data.isSuperChance
          ? content::QvLocalization::Get("MatchTransitionScreen_SuperChance")
          : content::QvLocalization::Get("MatchTransitionScreen_" + base::ToText(data.highlightDifficulty));
  difficultyLabel->SetText(base::Replace(difficulty, " ", "\n"));  // its neighbours are close
}

}  // namespace screens
