/*
 * Turns a squad formation into places on a pitch, either as coordinates for drawing a line-up or
 * as slots for the football engine. ForEachPlayer() walks the formation line by line, and
 * MapRolesToPositions() and MapPositions() both build on it. They spread a line across the pitch
 * alike, but the first takes depth from the table here and the second from the engine's default
 * for the role.
 */
#include "match/data/RoleMapper.h"

#include "core/helpers/StringFormat.h"
#include "model/squad/SquadFormationUtil.h"

namespace match {

using Communication::PositionOnPitch;
using Communication::SquadFormation;
using football::e_PlayerRole;

namespace {

// The same depth on two scales: full is 1 - 2 * zeroToOne, so 0.8 goes with -0.6 and 0.25 with
// 0.5. Change both numbers together.
struct Depth {
  float zeroToOne, full;
};

Depth DepthOf(PositionOnPitch position) {
  switch (position) {
    case PositionOnPitch::GK: return {1, -1};
    case PositionOnPitch::DC:
    case PositionOnPitch::DL:
    case PositionOnPitch::DR: return {0.8f, -0.6f};
    case PositionOnPitch::DML:
    case PositionOnPitch::DMC:
    case PositionOnPitch::DMR: return {0.65f, -0.3f};
    case PositionOnPitch::MC:
    case PositionOnPitch::ML:
    case PositionOnPitch::MR: return {0.5f, 0};
    case PositionOnPitch::AML:
    case PositionOnPitch::AMC:
    case PositionOnPitch::AMR: return {0.25f, 0.5f};
    case PositionOnPitch::ST: return {0, 1};
  }
  return {0, 0};
}

// Calls with each player's position, the size of his line and his place in it.
template <class Call>
void ForEachPlayer(SquadFormation formation, Call call) {
  const auto& info = model::SquadFormationUtil::GetInfo(formation);
  size_t player = 0;
  // The player index runs on across the lines, so positions have to be listed line by line; at()
  // throws if the lines add up to more players than there are positions.
  for (const int32_t count : info.numberOfPlayersInLine)
    for (int32_t place = 0; place < count; ++place) call(info.positions.at(player++), count, place);
}

}  // namespace

e_PlayerRole RoleMapper::MapKxRoleToFERole(PositionOnPitch position) {
  switch (position) {
    case PositionOnPitch::GK: return e_PlayerRole::GK;
    case PositionOnPitch::DC: return e_PlayerRole::CB;
    case PositionOnPitch::MC: return e_PlayerRole::CM;
    case PositionOnPitch::ST: return e_PlayerRole::CF;
    case PositionOnPitch::DL: return e_PlayerRole::LB;
    case PositionOnPitch::DR: return e_PlayerRole::RB;
    // Left, centre and right share one role, so the role no longer tells the side.
    case PositionOnPitch::DML:
    case PositionOnPitch::DMC:
    case PositionOnPitch::DMR: return e_PlayerRole::DM;
    case PositionOnPitch::ML: return e_PlayerRole::LM;
    case PositionOnPitch::MR: return e_PlayerRole::RM;
    case PositionOnPitch::AML:
    case PositionOnPitch::AMC:
    case PositionOnPitch::AMR: return e_PlayerRole::AM;
  }
  // For a position that the switch doesn't name.
  return e_PlayerRole::LB;
}

float RoleMapper::GetXCoordinateNormalized(PositionOnPitch position, bool isLeft, bool zeroToOneScale) {
  const Depth depth = DepthOf(position);
  if (!zeroToOneScale) return depth.full;
  return isLeft ? -depth.zeroToOne : depth.zeroToOne;
}

float RoleMapper::GetZCoordinate(int32_t count, int32_t index, bool isLeft, bool zeroToOneScale) {
  // Splits the width into count + 1 equal gaps, so nobody stands on the edge: a line of 4 gets
  // -0.6, -0.2, 0.2 and 0.6, and a line of 1 gets 0.
  const float z = 2.f / float(count + 1) * float(index + 1) - 1;
  // Together with the sign of x this turns the right side by 180 degrees against the left one, as
  // the two teams face each other.
  return zeroToOneScale && !isLeft ? -z : z;
}

std::vector<Vector3> RoleMapper::MapRolesToPositions(SquadFormation formation, bool isLeft, bool zeroToOneScale) {
  std::vector<Vector3> places;
  ForEachPlayer(formation, [&](PositionOnPitch position, int32_t count, int32_t place) {
    places.push_back({GetXCoordinateNormalized(position, isLeft, zeroToOneScale), 0,
                      GetZCoordinate(count, place, isLeft, zeroToOneScale)});
  });
  return places;
}

std::string RoleMapper::TestRoleToPositionMapping() {
  std::string text;
  for (const auto& [formation, name] : EnumNames(SquadFormation())) {
    text.append(name).append(":");
    for (const Vector3 place : MapRolesToPositions(formation, true, false))
      text += core::Substitute(" ({0:0.00}, {1:0.00})", place.x, place.z);
    text += "\n";
  }
  return text;
}

football::FormationData FormationDataMapper::MapPositions(SquadFormation formation) {
  football::FormationData::Positions slots;
  size_t slot = 0;
  ForEachPlayer(formation, [&](PositionOnPitch position, int32_t count, int32_t place) {
    const e_PlayerRole role = RoleMapper::MapKxRoleToFERole(position);
    const float depth = football::FormationData::GetDefaultRolePosition(role).x;
    // The same spread as in GetZCoordinate(), without the mirroring. at() throws if the formation
    // has more players than there are slots.
    slots.at(slot++) = {.position = {depth, 0, 2.f * float(place + 1) / float(count + 1) - 1}, .role = role};
  });
  return football::FormationData(slots);
}

}  // namespace match
