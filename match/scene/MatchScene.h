#pragma once

#include "match/scene/MatchSceneReferences.h"
#include "match/scene/TrainingProps.h"
#include "match/stadium/StadiumScene.h"

namespace match {

struct MatchData;

// What a finger can touch there.
constexpr int GroundLayer = 8, PlayersLayer = 9;

// The scene in which the game plays highlights: the stadium with its sounds, ball and players, what shows where one
// aims, and the cameras' places. MatchSceneReferences leads to all of it.
//
//   MatchSceneReferences& scene = BuildMatchScene(matchData, {.daytime = Daytime::Evening});
//
// The fans wear their clubs' colours, whatever the look says. What each highlight needs of its own (markers, trails,
// effects) is added by those who move it.
MatchSceneReferences& BuildMatchScene(const std::shared_ptr<MatchData>& matchData, StadiumLook look = {},
                                      const PropBehaviours& propBehaviours = TrainingPropBehaviours());

}  // namespace match
