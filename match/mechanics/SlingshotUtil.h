#pragma once

#include <span>

#include "match/FootballTypes.h"

// How hard a shot is to aim.
namespace match::SlingshotUtil {

// From 1 for a much better home side to 10 for a much worse one.
int32_t CalculateOvrBasedDifficulty(int32_t homeOvr, int32_t awayOvr);
// The shooter's advantage, from 0 to 1.
float GetNormalizedShootingDiff(PlayerId playerWhoShootsId, PlayerId goalkeeperId);
float FullTrajectoryLength(std::span<const Vector3> trajectory);
// How fast the arrow runs. High targets and those far aside make it faster, and so does the shooter's statistic, from 0
// to 1.
float GetArrowSpeed(float normalizedStat);
float GetNormalizedShootingPenalty(float targetHeight);

}  // namespace match::SlingshotUtil
