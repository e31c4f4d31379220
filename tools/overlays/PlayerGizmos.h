#pragma once

#include <memory>
#include <string>

#include "football/match/FootballMatchContext.h"
#include "football/match/FootballPlayer.h"
#include "football/match/KickData.h"

// What the drawings and lines about players share. Whatever is missing throws, and the overlay is switched off then.
namespace football {

class Humanoid;
class Player;
struct MovementLogData;
struct RiggingScenarioSetup;

namespace FootballPlayerGizmo {

constexpr base::Color Red = {1, 0, 0, 1};
constexpr base::Color Green = {0, 1, 0, 1};
constexpr base::Color Blue = {0, 0, 1, 1};
constexpr base::Color TextBlue = {0.45f, 0.65f, 1, 1};  // readable on dark panels
constexpr base::Color Cyan = {0, 1, 1, 1};
constexpr base::Color Magenta = {1, 0, 1, 1};
constexpr base::Color Yellow = {1, 0.92156863f, 0.015686275f, 1};
constexpr base::Color White = {1, 1, 1, 1};
constexpr base::Color Black = {0, 0, 0, 1};

constexpr base::Color WithAlpha(base::Color colour, float alpha) { return {colour.r, colour.g, colour.b, alpha}; }
constexpr base::Color TeamColour(int32_t teamId) { return teamId == 0 ? Blue : Red; }
// Of a player who marks somebody.
constexpr base::Color MarkingColour(int32_t teamId) {
  return teamId == 0 ? base::Color{1, 1, 0, 0.6f} : base::Color{1, 0, 0, 0.6f};
}

Player& MindOf(const BaseFootballPlayer& player);
Humanoid& DecisionsOf(const BaseFootballPlayer& player);
const MovementLogData& MovementLogOf(const BaseFootballPlayer& player);
bool MovesByCommand(const PlayerCommand& command);

void DrawArrow(Vector3 from, Vector3 to, base::Color colour);
// Where he looks, and the edges of what he sees at that angle.
void DrawViewCone(Vector3 from, Vector3 facing, float degrees, float length, base::Color colour);

// Who is about to pass, or has the ball and may. The pass is there from its decision on. Nobody in a match without AI.
struct PassForDrawing {
  FootballPlayer* player = nullptr;
  std::shared_ptr<PassData> pass;
};
PassForDrawing GetActivePassForDrawing(const FootballMatchContext& match);

// The goal to which the game leads its scenes. None in a match that it doesn't steer.
const RiggingScenarioSetup* SteeredMove(const FootballMatchContext& match);

// Whether the clip that he plays does what his AI wants, and if not, why.
struct AnimationMatch {
  bool matches = false;
  std::string reason;
};
AnimationMatch AnimationMatchesAIMovement(const FootballPlayer& player);

}  // namespace FootballPlayerGizmo

}  // namespace football
