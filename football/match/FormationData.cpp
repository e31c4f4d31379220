/*
 * Holds five raw line-ups and turns a raw one into places spread over the pitch. Construction
 * copies the positions and runs ModifyFormation once: it scales each place, shifts it by the
 * offset of its role, and repeats Separate until no pair is too close or the passes run out.
 * Default sends the last line-up down this path, while AllFormations hands them out unmodified.
 */
#include "football/match/FormationData.h"

#include "football/match/FootballMath.h"

namespace football {
namespace {

constexpr float Scale = 0.6f;
constexpr float MinDistance = 0.5f;
constexpr int MaxSeparationPasses = 10;

// The place of a role within the formation, in x and z.
Vector3 RoleOffset(e_PlayerRole role) {
  using enum e_PlayerRole;
  // Each offset is 0.4 of what GetDefaultRolePosition gives for the role, the complement of Scale.
  // A place is thus 0.6 raw plus 0.4 default and stays within -1 to 1 if both were: a CF at x = 1
  // gets 0.6 + 0.4 = 1. Change these values and Scale together.
  switch (role) {
    case GK:
    case CB: return {-0.4f, 0, 0};
    case LB: return {-0.32f, 0, 0.32f};
    case RB: return {-0.32f, 0, -0.32f};
    case DM: return {-0.2f, 0, 0};
    case LM: return {0, 0, 0.4f};
    case RM: return {0, 0, -0.4f};
    case AM: return {0.2f, 0, 0};
    case CF: return {0.4f, 0, 0};
    // CM ends here: without an offset, scaling alone draws him towards the centre.
    default: return {};
  }
}

struct RolePlace {
  e_PlayerRole role;
  float x;
  float z;
};

FormationData::Positions Formation(const std::array<RolePlace, PlayersInTeam - 1>& fieldPlayers) {
  FormationData::Positions positions;
  positions[0] = {.position = {-1, 0, 0}, .role = e_PlayerRole::GK};
  for (size_t i = 0; i < fieldPlayers.size(); ++i)
    positions[i + 1] = {.position = {fieldPlayers[i].x, 0, fieldPlayers[i].z}, .role = fieldPlayers[i].role};
  return positions;
}

// NaN becomes 1.
float Clamp(float value) { return value < -1 ? -1 : value <= 1 ? value : 1; }

}  // namespace

const std::array<FormationData::Positions, 5>& FormationData::AllFormations() {
  using enum e_PlayerRole;
  // Built once, on the first call. The order counts, since Default takes the last entry.
  static const std::array<Positions, 5> formations = {
      Formation({{{LB, -0.7f, 0.75f},
                  {CB, -1, 0.25f},
                  {CB, -1, -0.25f},
                  {RB, -0.7f, -0.75f},
                  {CM, -0.2f, 0.3f},
                  {CM, -0.2f, -0.3f},
                  {LM, 0.7f, 0.9f},
                  {AM, 0.2f, 0},
                  {RM, 0.7f, -0.9f},
                  {CF, 1, 0}}}),
      Formation({{{LB, -0.8f, 0.9f},
                  {CB, -1, 0.35f},
                  {CB, -1, -0.35f},
                  {RB, -0.8f, -0.9f},
                  {CM, 0, 0.6f},
                  {CM, -0.2f, 0},
                  {CM, 0, -0.6f},
                  {LM, 0.6f, 1},
                  {CF, 1, 0},
                  {RM, 0.6f, -1}}}),
      Formation({{{LB, -0.8f, 0.9f},
                  {CB, -1, 0.35f},
                  {CB, -1, -0.35f},
                  {RB, -0.8f, -0.9f},
                  {CM, 0.2f, 0.9f},
                  {CM, 0, 0},
                  {CM, 0.2f, -0.9f},
                  {LM, 1, 0.9f},
                  {CF, 1, 0},
                  {RM, 1, -0.9f}}}),
      Formation({{{CB, -1, 0.33f},
                  {CB, -1, 0},
                  {CB, -1, -0.33f},
                  {RM, 0.3f, -0.75f},
                  {CM, 0, -0.36f},
                  {CM, 0, 0},
                  {CM, 0, 0.36f},
                  {LM, 0.3f, 0.75f},
                  {CF, 1, 0.25f},
                  {CF, 1, -0.25f}}}),
      Formation({{{LB, -0.8f, 0.9f},
                  {CB, -1, 0.35f},
                  {CB, -1, -0.35f},
                  {RB, -0.8f, -0.9f},
                  {CM, 0, 0.3f},
                  {CM, 0, -0.3f},
                  {RM, 0.1f, -0.9f},
                  {LM, 0.1f, 0.9f},
                  {CF, 1, 0.3f},
                  {CF, 1, -0.3f}}}),
  };
  return formations;
}

FormationData FormationData::Default() { return FormationData(AllFormations().back()); }

FormationData::FormationData(const Positions& raw) : positions(raw) { ModifyFormation(); }

void FormationData::ModifyFormation() {
  for (FormationPositionData& player : positions) {
    const Vector3 offset = RoleOffset(player.role);
    player.position = player.position * Scale + offset;
    // Starts from the place computed just above, not from the raw one, so the order of these two
    // lines matters. A CF at raw z = 0.3 gets position z = 0.18 and basePosition z = 0.108.
    player.basePosition = offset + player.position * Scale;
  }
  // The call sits in the condition: it runs at most ten times and ends with the first pass that
  // moves nobody. basePosition takes no part in it.
  for (int pass = 0; pass < MaxSeparationPasses && Separate();) ++pass;
}

bool FormationData::Separate() {
  // Pushes are summed here and applied after the loops, so each pair is measured from the places
  // as they were before the pass.
  std::array<Vector3, PlayersInTeam> moves = {};
  bool isCrowded = false;
  for (size_t i = 0; i < positions.size(); ++i) {
    for (size_t j = i + 1; j < positions.size(); ++j) {
      // The goalkeeper neither pushes nor is pushed.
      if (positions[i].role == e_PlayerRole::GK || positions[j].role == e_PlayerRole::GK) continue;
      const Vector3 between = positions[i].position - positions[j].position;
      const float distance = between.Length();
      // Negated so that a NaN distance is skipped as well.
      if (!(distance < MinDistance)) continue;
      // Sized so that a lone pair ends up MinDistance apart: at distance 0.3 each moves (1 - 0.6)
      // * 0.25 = 0.1, which makes 0.5. The factor 2 is 1 / MinDistance and has to change with it.
      const Vector3 push = (1 - 2 * distance) * GetNormalized(between, {0, 0, 1}) * 0.25f;
      moves[i] += push;
      moves[j] -= push;
      isCrowded = true;
    }
  }
  if (!isCrowded) return false;
  for (size_t i = 0; i < positions.size(); ++i) {
    const Vector3 moved = positions[i].position + moves[i];
    // Who is pushed over a line stops on it, so a pair at the edge can still be too close and need
    // another pass.
    positions[i].position = {Clamp(moved.x), moved.y, Clamp(moved.z)};
  }
  return true;
}

// The place of a role without regard to a line-up. RoleOffset holds 0.4 of these values, so keep
// both tables in step.
Vector3 FormationData::GetDefaultRolePosition(e_PlayerRole role) {
  using enum e_PlayerRole;
  switch (role) {
    case GK:
    case CB: return {-1, 0, 0};
    case LB: return {-0.8f, 0, 0.8f};
    case RB: return {-0.8f, 0, -0.8f};
    case DM: return {-0.5f, 0, 0};
    case LM: return {0, 0, 1};
    case RM: return {0, 0, -1};
    case AM: return {0.5f, 0, 0};
    case CF: return {1, 0, 0};
    default: return {};
  }
}

}  // namespace football
