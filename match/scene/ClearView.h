#pragma once

#include <span>

#include "match/FootballTypes.h"
#include "match/scene/MatchSceneReferences.h"

namespace platform {
class Camera;
}

// Whoever stands before the camera would hide the match, so less of him is drawn the nearer he is.
namespace match {

constexpr float UsuallyNear = 4.5f;  // metres from the camera
void ShowLessOfWhoIsNear(football::PlayerView player, float within = UsuallyNear);

// The same for those who stand before the goal, as a camera sees it that is at this place; far from it they hide
// little. A defender who would stop a ball on that way is seen whole. It holds until SeeAllPlayers.
void SeeGoalPastPlayers(const MatchSceneReferences& scene, Vector3 camera, Vector3 goal, PlayerId shooter,
                        std::span<const Vector3> way = {});
// The same for those who stand before who has scored.
void SeeScorerPastPlayers(const MatchSceneReferences& scene, Vector3 camera, PlayerId scorer);
void SeeAllPlayers(const MatchSceneReferences& scene, float within = UsuallyNear);

// How far down the screen, as a part of it, the middle of a large word covers nobody: below the players if there is
// room. From `end` on, something else is written.
float FreeHeightForWord(const MatchSceneReferences& scene, const platform::Camera& eye, float end = 1);

}  // namespace match
