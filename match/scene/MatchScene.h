#pragma once

#include "base/Routine.h"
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

// For a match that is about to open: readies what takes long of its scene, a little in each frame.
base::Routine PrepareMatchScene(std::shared_ptr<const MatchData> matchData);

}  // namespace match
