#pragma once

#include <array>
#include <span>
#include <vector>

#include "football/match/PlayerId.h"
#include "football/match/Vectors.h"

namespace football {

// Pairs rows with columns one to one, so that the costs of all pairs together are the least. Up to eleven of each;
// where there are more of one, some of them are paired with nothing. Of equally cheap solutions it always finds the
// same one.
//
//   Hungarian problem(2, 2);
//   problem.Cost(0, 0) = 3; ...
//   const int32_t total = problem.Solve();
//   const int32_t column = problem.ColumnOf(0);
class Hungarian {
 public:
  static constexpr int32_t MaxSize = PlayersInTeam;

  Hungarian(int32_t rows, int32_t columns);  // throws for more than it can hold

  int32_t& Cost(int32_t row, int32_t column) { return cost[size_t(row)][size_t(column)]; }
  // Makes costs of benefits: the least total is then that of the greatest benefit.
  void MaximizeUtility();

  int32_t Solve();  // once
  int32_t ColumnOf(int32_t row) const { return columnOfRow[size_t(row)]; }

 private:
  using Row = std::array<int32_t, MaxSize>;

  void SubtractColumnMinima();
  void MatchCheapestFirst();
  void MatchOneMore();
  bool Explore(int32_t row, int32_t& freeColumn);
  bool IntroduceZero(int32_t& row, int32_t& freeColumn);
  void FlipPathTo(int32_t row, int32_t column);
  void CollectUnmatchedRows();

  int32_t size;
  std::array<Row, MaxSize> cost = {};
  int32_t columnMinima = 0;
  Row columnOfRow = {};
  Row rowOfColumn = {};
  Row rowDecrease = {};
  Row columnIncrease = {};
  // While another row is matched: the rows that were reached, and for each column how far it is from being free.
  std::array<int32_t, 2 * MaxSize> forest = {};
  int32_t forestSize = 0;
  Row parentRow = {};
  Row slack = {};
  Row slackRow = {};
};

// Who of the first goes to which of the second, so that nobody has far to go: for each of the first his place among the
// second, or -1 where there are less than two. Costs are whole numbers of row, column.
using Assignment = std::array<int32_t, Hungarian::MaxSize>;
Assignment AssignNearest(const std::array<std::array<int32_t, Hungarian::MaxSize>, Hungarian::MaxSize>& costs,
                         int32_t count);

namespace FormationRemapUtil {

// For each player the formation's position that he takes. The goalkeepers are the first and stay. Lists that don't
// match, or are too long, leave everybody at his own place.
std::vector<int32_t> Remap(std::span<const Vector3> playerPositions, std::span<const Vector3> formationPositions);

}  // namespace FormationRemapUtil
}  // namespace football
