#pragma once

#include <array>
#include <string>

#include "football/match/PlayerId.h"

namespace football {

struct AIDifficulty;
struct FootballMatchContext;

// What is known of real matches, counted in the engine's: both teams together, over all time in which the ball is in
// play. Places and ways are measured in metres, and seen from the goal of the team that they are about.
//
//   const MatchFigures figures = PlayMatches(50, 2);  // 50 matches on 2 cores
//   std::puts(figures.ToTable().c_str());
struct MatchFigures {
  double seconds = 0;
  double looks = 0, inMiddleThird = 0;  // at the ball, and how often it was there

  double passes = 0, arrivedPasses = 0, crosses = 0, offsides = 0;
  double tackles = 0, wonTackles = 0;
  double shots = 0, shotsFromTheBox = 0, shotsOnTarget = 0, blockedShots = 0, goals = 0;
  double takenCorners = 0, shotCorners = 0;  // and those that soon ended in a shot
  double corners = 0, throwIns = 0, goalKicks = 0, heldByGoalkeepers = 0, forgottenBalls = 0;

  // Of field players.
  double way = 0;
  std::array<double, 4> paces = {};    // time spent walking, jogging, running, sprinting
  double length = 0, width = 0;        // of teams
  double carried = 0, toOpponent = 0;  // looks at a ball carrier, and from him to the nearest opponent
  double dithers = 0;                  // somebody turned back, and a moment later back again

  void operator+=(const MatchFigures& other);
  // A line for each figure: of a team in a match, what real ones have, and what is wanted here.
  std::string ToTable() const;
};

// Whole matches of two AI teams. The ball comes back into play as the rules say: by kick-offs, corners, throw-ins, and
// by goalkeepers who roll it to a defender. A match is the same whenever and beside whatever it is played.
MatchFigures PlayMatches(int32_t count, int32_t cores);
MatchFigures PlayMatch(int32_t seed, const AIDifficulty& homeTeam, const AIDifficulty& awayTeam);

}  // namespace football
