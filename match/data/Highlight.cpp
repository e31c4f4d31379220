#include "match/data/Highlight.h"

#include "core/helpers/RandomUtil.h"
#include "core/helpers/StringFormat.h"
#include "model/matches/MatchWrapper.h"
#include "platform/frame/Clock.h"

namespace match {

using enum HighlightActionType;

namespace {

constexpr PlayerId Nobody = football::InvalidPlayerId;
constexpr float Nowhere = std::numeric_limits<float>::max();

bool Contains(const std::vector<HighlightActionType>& types, HighlightActionType type) {
  return std::find(types.begin(), types.end(), type) != types.end();
}

}  // namespace

HighlightAction HighlightAction::CreateNone(bool isHome) {
  HighlightAction action = CreateWithOpponent(NoneAction, isHome, {Nowhere, Nowhere, Nowhere}, Nobody, Nobody);
  action.targetPosition = action.position;
  return action;
}

HighlightAction HighlightAction::Create(HighlightActionType type, bool isHome, Vector3 position, PlayerId player,
                                        std::optional<Vector3> target) {
  return {.highlightActionType = type,
          .isHomeTeamAction = isHome,
          .position = position,
          .targetPosition = target.value_or(position),
          .playerWithBall = player,
          .timestamp = int64_t(platform::RealTime().TotalMilliseconds())};
}

HighlightAction HighlightAction::CreateWithOpponent(HighlightActionType type, bool isHome, Vector3 position,
                                                    PlayerId player, PlayerId opponent, float successProbability,
                                                    bool didCurve) {
  HighlightAction action = Create(type, isHome, position, player, Vector3());
  action.opponent = opponent;
  action.successProbability = successProbability;
  action.didCurve = didCurve;
  return action;
}

HighlightAction HighlightAction::CreatePassStarted(bool isHome, Vector3 position, PlayerId player,
                                                   bool isTargetOutsideOfTheScreen) {
  HighlightAction action = Create(PassStarted, isHome, position, player);
  action.isTargetOutsideOfTheScreen = isTargetOutsideOfTheScreen;
  return action;
}

HighlightAction HighlightAction::CreateMovementAction(bool isHome, Vector3 position, PlayerId player, Vector3 target,
                                                      bool isSprint) {
  return Create(isSprint ? Sprint : Move, isHome, position, player, target);
}

HighlightAction HighlightAction::CreateRandomFailingAction(bool isHome) {
  constexpr PlayerId goalkeeper = {0}, defender = {4}, striker = {17};
  switch (core::RandomUtil::GetRandomInt(0, 7)) {
    case 0: return Create(Intercepted, isHome, {}, defender);
    case 1: return CreateWithOpponent(Tackled, isHome, {}, defender, striker);
    case 2: return Create(OutOfBounds, isHome, {}, striker);
    case 3: return Create(Offside, isHome, {}, striker);
    case 4: return Create(Missed, isHome, {}, striker);
    case 5: return Create(Blocked, isHome, {}, goalkeeper);
    default: return Create(TimeOut, isHome, {}, striker);
  }
}

std::string HighlightAction::ToString() const {
  return core::Substitute("HighlightAction[HighlightActionType={0}, IsHomeTeamAction={1}]",
                          base::ToText(highlightActionType), isHomeTeamAction);
}

std::optional<HighlightAction> HighlightActions::GetStartingHighlightAction(const HighlightAction& action) const {
  const auto newest = [&](std::initializer_list<HighlightActionType> types) -> std::optional<HighlightAction> {
    for (auto earlier = rbegin(); earlier != rend(); ++earlier)
      if (earlier->isHomeTeamAction == action.isHomeTeamAction && Contains(types, earlier->highlightActionType))
        return *earlier;
    return std::nullopt;
  };

  switch (action.highlightActionType) {
    case Tackled:
    case TackleFailed: return newest({SlideTackleInitiated, StandTackleInitiated, StandAutoTackleInitiated});
    case Pass:
    case Intercepted:
    case Offside: return newest({SlideTackleInitiated, ThroughPassStarted, PassStarted});
    case Goal:
    case Missed:
    case Blocked: return newest({ShotStart}).value_or(action);
    case OutOfBounds: {
      const auto pass = newest({ThroughPassStarted, PassStarted, Pass});
      return pass && pass->highlightActionType != Pass ? pass : action;  // one that arrived didn't go out
    }
    case TimeOut:
    case Move:
    case Sprint: return action;
    default: return std::nullopt;
  }
}

bool Highlight::ShouldEndHighlight(const HighlightAction& action) const {
  return highlightScenario && Contains(highlightScenario->endingCriteria.actionTypes, action.highlightActionType);
}

bool Highlight::ShouldFinishHighlight(const HighlightAction& action, const model::MatchScore& score) const {
  if (!highlightScenario) return false;
  const auto& criteria = highlightScenario->successCriteria;
  const auto has = [&](HighlightActionType type) {
    return std::any_of(highlightActions.begin(), highlightActions.end(), [&](const HighlightAction& earlier) {
      return earlier.highlightActionType == type && earlier.isHomeTeamAction == action.isHomeTeamAction;
    });
  };
  if (!Contains(criteria.actionTypes, action.highlightActionType)) return false;
  if (criteria.hasToPass && !has(Pass)) return false;
  if (criteria.hasToShoot && !has(Shot)) return false;
  const int32_t lead = action.isHomeTeamAction ? score.GoalDifference() : -score.GoalDifference();
  return lead > 0 || !criteria.hasToLeadInMatch;
}

std::string Highlight::ToString() const {
  return core::Substitute("Highlight[HighlightIndex={0} HighlightState={1} IsHomeAttacking={2}]", highlightIndex,
                          base::ToText(highlightState), isHomeAttacking);
}

}  // namespace match
