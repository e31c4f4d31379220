#include "match/flow/MatchQuestsReporter.h"

#include <gmock/gmock.h>

#include "communication/session/Handlers.h"
#include "match/tests/MatchWorld.h"
#include "model/tutorials/TutorialModel.h"

namespace match {
namespace {

using enum HighlightActionType;
using enum Communication::ActionTag;

TEST(MatchQuestsReporter, TellsFromWhereTheScorerPlayedTheBallAndWhoseCrossItWas) {
  const MatchWorld world;
  communication::Handlers::Register();
  model::TutorialModel::Instance().FinishAll();
  constexpr Vector3 farOut = {10, 0, 0}, wing = {45, 0, 25}, spot = {42, 0, 0}, net = {53, 0, 0};
  constexpr PlayerId mate = {6}, scorer = {9};
  const auto action = [](HighlightActionType type, PlayerId player, Vector3 place) {
    return HighlightAction::Create(type, true, place, player);
  };
  const struct {
    const char* name;
    std::vector<HighlightAction> before;
    std::vector<Communication::ActionTag> tags;
  } goals[] = {
      {"a cross and a shot",
       {action(PassStarted, mate, wing), action(Pass, scorer, spot), action(Shot, scorer, spot)},
       {FromTheBox, AfterCrossFromTheSide}},
      {"he runs in with the ball", {action(PassStarted, mate, farOut), action(Pass, scorer, farOut)}, {FromTheBox}},
      {"his own cross goes in",
       {action(PassStarted, mate, farOut), action(Pass, scorer, wing), action(PassStarted, scorer, wing)},
       {MoreThan25m, MoreThan20m}},
      {"his own cross comes back to him",
       {action(PassStarted, mate, farOut), action(Pass, scorer, wing), action(PassStarted, scorer, wing),
        action(Shot, scorer, spot)},
       {FromTheBox}},
  };
  for (const auto& goal : goals) {
    const auto match = std::make_shared<MatchData>();
    match->isUserHome = true;
    const MatchQuestsReporter reporter(match);
    const auto highlight = std::make_shared<Highlight>();
    for (const auto& before : goal.before) highlight->highlightActions.push_back(before);
    MatchEvents::I().OnHighlightActionAdded({highlight, action(Goal, scorer, net)});
    ASSERT_EQ(match->goalsForQuests.size(), 1u) << goal.name;
    EXPECT_EQ(match->goalsForQuests[0].tags, goal.tags) << goal.name;
  }
}

}  // namespace
}  // namespace match
