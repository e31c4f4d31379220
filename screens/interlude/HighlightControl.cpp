#include "screens/interlude/HighlightControl.h"

#include "content/text/QvLocalization.h"
#include "core/HostraProxy.h"
#include "core/helpers/RandomUtil.h"
#include "model/matches/MatchWrapper.h"
#include "screens/kit/Phases.h"
#include "screens/kit/Tween.h"

namespace screens {

using content::QvLocalization;
using core::RandomUtil;
using match::HighlightControlData;

namespace {

bool HasScored(const HighlightControlData& data) { return data.actionHappened == match::HighlightActionType::Goal; }
bool IsOnlyUserAttacking(const HighlightControlData& data) {
  return data.highlightControlType == HighlightControlData::HighlightControlType::UserAttacking;
}

std::string GetDescriptionForUser(const HighlightControlData& data) {
  if (data.isGlobalFirst) return QvLocalization::Get("HighlightControl_UserMessage_FirstChance");
  const int32_t ahead = data.isUserHome ? data.score->GoalDifference() : -data.score->GoalDifference();
  if (data.isLast && data.isOpponentAttacking)
    return QvLocalization::Get(ahead < 0   ? "HighlightControl_OpponentMessage_LastChance_Behind"
                               : ahead > 0 ? "HighlightControl_OpponentMessage_LastChance_Ahead"
                                           : "HighlightControl_OpponentMessage_LastChance_Level");
  const std::string message =
      data.isLast ? "HighlightControl_UserMessage_LastChance_Score_" : "HighlightControl_UserMessage_General_Score_";
  return QvLocalization::Get(message + (ahead < 0 ? "Minus" : ahead > 0 ? "Plus" : "0"), std::abs(ahead));
}

std::string GetResultDescriptionForOpponent(const HighlightControlData& data) {
  constexpr int32_t Variants = 7;
  return QvLocalization::Get((HasScored(data) ? "HighlightControl_OpponentMessage_OpponentScores_"
                                              : "HighlightControl_OpponentMessage_OpponentMisses_") +
                             std::to_string(RandomUtil::GetRandomInt(0, Variants)));
}

}  // namespace

void HighlightControl::Describe(base::Description<HighlightControl>& type) {
  using Self = HighlightControl;
  type.Name("HighlightControl").Base<Control>();
  type.Field<&Self::UserColor>("UserColor").Field<&Self::OpponentColor>("OpponentColor");
  type.Property<&Self::IsLocalUser, &Self::SetIsLocalUser>("IsLocalUser");
  ui::SkinParts<&Self::backgroundImage, &Self::scoreLabel, &Self::descriptionLabel>(type);
}

void HighlightControl::OnStart() {
  Control::OnStart();
  SetIsLocalUser(isLocalUser);
}

void HighlightControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  preview = core::HostraProxy::StartFrameRoutine(Preview());
}

void HighlightControl::OnDestroy() {
  Control::OnDestroy();
  preview.Stop();
}

// Either side's card in turn; the opponent has scored.
base::Routine HighlightControl::Preview() {
  for (bool isUser = true;; isUser = !isUser) {
    const HighlightControlData data = {
        .highlightControlType = HighlightControlData::HighlightControlType::UserAttacking,
        .score = std::make_shared<model::MatchScore>(model::MatchScore{1, 2}),
        .actionHappened = match::HighlightActionType::Goal,
        .isUserHome = true,
        .isWaiting = !isUser};
    SetIsLocalUser(isUser);
    SetData(data);
    co_await Animate(data);
  }
}

void HighlightControl::SetIsLocalUser(bool value) {
  isLocalUser = value;
  if (!backgroundImage) return;
  backgroundImage->SetColor(value ? UserColor : OpponentColor);
  backgroundImage->SetFlipDirection(value ? ui::FlipDirection::Horizontal : ui::FlipDirection::None);
}

void HighlightControl::ShowScore(const model::MatchScore& score) {
  scoreLabel->SetText(std::to_string(score.homeScore) + ":" + std::to_string(score.awayScore));
}

void HighlightControl::SetData(const HighlightControlData& data) {
  const bool showsResult = IsOnlyUserAttacking(data);
  scoreLabel->SetVisibleAndIncludeInLayout(showsResult);
  model::MatchScore score = data.score ? *data.score : model::MatchScore();
  if (!isLocalUser && HasScored(data)) --(data.isUserHome ? score.awayScore : score.homeScore);  // it is revealed later
  ShowScore(score);
  if (!showsResult)
    descriptionLabel->SetText(
        QvLocalization::Get(isLocalUser ? "MatchTransitionScreen_UserTurn" : "MatchTransitionScreen_RivalsTurn"));
  else if (isLocalUser)
    descriptionLabel->SetText(GetDescriptionForUser(data));
  else
    descriptionLabel->SetText(data.isWaiting ? QvLocalization::Get("HighlightControl_OpponentMessage_Waiting")
                                             : GetResultDescriptionForOpponent(data));
}

base::Routine HighlightControl::Animate(const HighlightControlData& data) {
  constexpr float Out = 0.25f, In = 0.2f;
  const bool reveals = !isLocalUser && IsOnlyUserAttacking(data);
  co_await platform::Seconds(reveals && data.isWaiting ? RandomUtil::GetRandomFloat(1, 1.4f) : 1);
  if (!reveals) co_return;
  if (data.isWaiting) {
    co_await FadeText(Out, false, false);
    descriptionLabel->SetText(GetResultDescriptionForOpponent(data));
    co_await FadeText(In, true, false);
  }
  co_await platform::Seconds(1);
  co_await FadeText(Out, false, true);
  descriptionLabel->SetText(QvLocalization::Get(HasScored(data) ? "HighlightControl_OpponentMessage_Scored"
                                                                : "HighlightControl_OpponentMessage_NotScored"));
  if (data.score) ShowScore(*data.score);
  co_await FadeText(In, true, true);
  co_await platform::Seconds(1);
}

base::Routine HighlightControl::FadeText(float seconds, bool isFadeIn, bool withScore) {
  co_await Phase(seconds, [&](float way) {
    const float alpha = isFadeIn ? SmoothStep(way) : 1 - SmoothStep(way);
    descriptionLabel->SetAlpha(alpha);
    if (withScore) scoreLabel->SetAlpha(alpha);
  });
}

}  // namespace screens
