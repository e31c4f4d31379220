/*
 * A table built at compile time that gives the position for a formation and a slot, both counted
 * from 0: [0][8] is ST and [1][5] is MR. Rows start with GK and go on towards ST, with the right
 * side before the left.
 */
#pragma once

#include "wire/messages/Players.h"
#include "wire/messages/Squad.h"

namespace Communication {

// Where the players of a lineup stand: the positions of its slots, by the number of the formation.
inline constexpr auto SlotsOfFormations = [] {
  using enum PositionOnPitch;
  // The place of a row is its number, so a row put in between renumbers those after it. A row with
  // more than 11 entries doesn't compile, but a shorter one does: its last slots silently get the
  // enumeration's value 0.
  return std::to_array<std::array<PositionOnPitch, 11>>({
      {GK, DR, DC, DC, DL, MC, MC, MC, ST, ST, ST},      {GK, DR, DC, DC, DL, MR, MC, MC, ML, ST, ST},
      {GK, DR, DC, DL, MR, MC, MC, ML, ST, ST, ST},      {GK, DC, DC, DC, MR, MC, MC, ML, AMR, AML, ST},
      {GK, DR, DC, DC, DL, MR, MC, MC, MC, ML, ST},      {GK, DC, DC, DC, DMR, DML, MC, MC, MC, ST, ST},
      {GK, DR, DC, DC, DL, MC, MC, AMR, AML, ST, ST},    {GK, DC, DC, DC, DMC, DMC, MR, ML, AMC, ST, ST},
      {GK, DR, DC, DC, DL, DMC, DMC, AMR, AMC, AML, ST}, {GK, DR, DC, DC, DL, MC, MC, MC, AMC, AMC, ST},
      {GK, DR, DC, DL, DMC, DMC, MR, MC, ML, AMC, ST},   {GK, DR, DC, DC, DL, MC, MC, MC, AMC, ST, ST},
      {GK, DR, DC, DC, DL, DMC, MC, MC, AMC, ST, ST},    {GK, DR, DC, DC, DL, DMC, DMC, AMR, AML, ST, ST},
      {GK, DC, DC, DC, DMR, DML, MC, MC, AMC, ST, ST},   {GK, DR, DC, DC, DL, DMC, MR, MC, MC, ML, ST},
      {GK, DR, DC, DL, MR, MC, MC, ML, AMC, ST, ST},     {GK, DR, DC, DC, DL, MR, MC, MC, ML, AMC, ST},
      {GK, DR, DC, DC, DC, DL, DMC, DMC, MC, MC, ST},    {GK, DC, DC, DC, DMR, DML, DMC, MR, ML, AMC, ST},
      {GK, DR, DC, DC, DL, DMC, MR, ML, AMC, ST, ST},    {GK, DR, DC, DC, DL, MR, MC, ML, AMC, AMC, ST},
      {GK, DR, DC, DC, DL, DMC, MC, MC, AMR, AML, ST},   {GK, DR, DC, DC, DL, DMC, DMC, MC, AMR, AML, ST},
      {GK, DR, DC, DC, DL, DMC, DMC, MR, ML, AMC, ST},
  });
}();

}  // namespace Communication
