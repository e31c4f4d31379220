/*
 * Assigns players to formation places so that the ways add up to as little as possible.
 * FormationRemapUtil::Remap measures the distances, and AssignNearest turns them into one or more
 * Hungarian problems in which long ways are closed. Solve matches as many rows as it can at once
 * and then adds one match at a time, until every row has a column. Costs have to be filled in
 * before Solve, and ColumnOf is read after it.
 */
#include "football/ai/Hungarian.h"

#include <algorithm>
#include <limits>
#include <numeric>

#include "base/Exception.h"
#include "base/Rounding.h"
#include "core/QvLog.h"

namespace football {
namespace {

constexpr int32_t None = -1;
constexpr int32_t Unreached = std::numeric_limits<int32_t>::max();
constexpr int32_t TooFar = 50000;

}  // namespace

// An uneven problem is treated as a square one of the larger size.
Hungarian::Hungarian(int32_t rows, int32_t columns) : size(std::max(rows, columns)) {
  if (size > MaxSize) throw base::ArgumentOutOfRangeException("rows, columns");
}

// Turns utilities into costs, to be called before Solve: 3, 7 and 5 become 4, 0 and 2, so the
// largest utility is the cheapest.
void Hungarian::MaximizeUtility() {
  int32_t largest = cost[0][0];
  for (int32_t row = 0; row < size; ++row)
    for (int32_t column = 0; column < size; ++column) largest = std::max(largest, Cost(row, column));
  for (Row& row : cost)
    for (int32_t& value : row) value = largest - value;
}

// Every row and column may be made cheaper as a whole without changing which solution is best. Where enough costs have
// become 0, they are it.
int32_t Hungarian::Solve() {
  SubtractColumnMinima();
  MatchCheapestFirst();
  while (forestSize > 0) {
    MatchOneMore();
    // The forest is used up after each match, so it starts again from the rows still without a
    // column. Each round matches one more row, which is why the loop ends.
    CollectUnmatchedRows();
  }
  // What was taken off rows and columns adds up to the cost of the solution, since every matched
  // pair has 0 left.
  return columnMinima + std::accumulate(rowDecrease.begin(), rowDecrease.end(), 0) -
         std::accumulate(columnIncrease.begin(), columnIncrease.end(), 0);
}

void Hungarian::SubtractColumnMinima() {
  for (size_t column = 0; column < size_t(size); ++column) {
    int32_t least = cost[0][column];
    for (size_t row = 1; row < size_t(size); ++row) least = std::min(least, cost[row][column]);
    for (size_t row = 0; row < size_t(size); ++row) cost[row][column] -= least;
    // A column of 4, 7 and 9 becomes 0, 3 and 5, and the 4 is remembered for the total.
    columnMinima += least;
  }
}

void Hungarian::MatchCheapestFirst() {
  rowOfColumn.fill(None);
  columnOfRow.fill(None);
  for (int32_t row = 0; row < size; ++row) {
    const Row& costs = cost[size_t(row)];
    const int32_t least = *std::min_element(costs.begin(), costs.begin() + size);
    // With its least cost taken off, no cost in the row falls below 0, which the search relies on.
    rowDecrease[size_t(row)] = least;
    for (int32_t column = 0; column < size; ++column) {
      if (costs[size_t(column)] != least || rowOfColumn[size_t(column)] != None) continue;
      columnOfRow[size_t(row)] = column;
      rowOfColumn[size_t(column)] = row;
      break;
    }
  }
  CollectUnmatchedRows();
}

void Hungarian::CollectUnmatchedRows() {
  parentRow.fill(None);
  slack.fill(Unreached);
  forestSize = 0;
  for (int32_t row = 0; row < size; ++row)
    if (columnOfRow[size_t(row)] == None) forest[size_t(forestSize++)] = row;
}

// Grows a forest from the unmatched rows, along costs that have become 0, until it reaches a column that is free.
void Hungarian::MatchOneMore() {
  // Kept across IntroduceZero: rows already explored have left their best offers in slack and
  // needn't be looked at again.
  int32_t explored = 0;
  int32_t column = None;
  while (true) {
    for (; explored < forestSize; ++explored) {
      const int32_t row = forest[size_t(explored)];
      if (Explore(row, column)) return FlipPathTo(row, column);
    }
    int32_t row = None;
    if (IntroduceZero(row, column)) return FlipPathTo(row, column);
  }
}

bool Hungarian::Explore(int32_t row, int32_t& freeColumn) {
  for (size_t column = 0; column < size_t(size); ++column) {
    // A slack of 0 marks a column that is already in the forest.
    if (slack[column] == 0) continue;
    // What is left of the cost: 6 with a rowDecrease of 4 and a columnIncrease of 1 leaves 3.
    const int32_t left = cost[size_t(row)][column] - rowDecrease[size_t(row)] + columnIncrease[column];
    if (left >= slack[column]) continue;
    if (left > 0) {
      slack[column] = left;
      slackRow[column] = row;
      continue;
    }
    freeColumn = int32_t(column);
    if (rowOfColumn[column] == None) return true;
    slack[column] = 0;
    parentRow[column] = row;
    // The column is taken, so the row holding it joins the forest: it might move to another
    // column.
    forest[size_t(forestSize++)] = rowOfColumn[column];
  }
  return false;
}

// Called when no explored row has a 0 left to follow. Takes the least slack off the forest's rows
// and adds it to the forest's columns, so existing zeros between them stay and at least one new
// one appears.
bool Hungarian::IntroduceZero(int32_t& row, int32_t& freeColumn) {
  int32_t least = Unreached;
  for (size_t column = 0; column < size_t(size); ++column)
    if (slack[column] != 0) least = std::min(least, slack[column]);
  for (int32_t i = 0; i < forestSize; ++i) rowDecrease[size_t(forest[size_t(i)])] += least;

  for (size_t column = 0; column < size_t(size); ++column) {
    if (slack[column] == 0) {
      columnIncrease[column] += least;
      continue;
    }
    slack[column] -= least;
    if (slack[column] != 0) continue;
    row = slackRow[column];
    if (rowOfColumn[column] == None) {
      freeColumn = int32_t(column);
      // Returning early would skip the forest's columns further on, so they get their increase
      // here.
      for (size_t later = column + 1; later < size_t(size); ++later)
        if (slack[later] == 0) columnIncrease[later] += least;
      return true;
    }
    parentRow[column] = row;
    forest[size_t(forestSize++)] = rowOfColumn[column];
  }
  return false;
}

// Walks back to the unmatched root, giving each row the new column and its old one to the parent.
// If row 0 moves from column 0 to a free column 1, row 2, which had none, gets column 0.
void Hungarian::FlipPathTo(int32_t row, int32_t column) {
  while (true) {
    const int32_t previous = std::exchange(columnOfRow[size_t(row)], column);
    rowOfColumn[size_t(column)] = row;
    if (previous == None) return;
    row = parentRow[size_t(previous)];
    column = previous;
  }
}

// First only the shortest ways are open, and more of them as long as somebody has none.
Assignment AssignNearest(const std::array<std::array<int32_t, Hungarian::MaxSize>, Hungarian::MaxSize>& costs,
                         int32_t count) {
  Assignment assignment;
  assignment.fill(None);
  std::array<int32_t, Hungarian::MaxSize * Hungarian::MaxSize> sorted;
  int32_t sortedCount = 0;
  for (int32_t i = 0; i < count; ++i)
    for (int32_t j = 0; j < count; ++j) sorted[size_t(sortedCount++)] = costs[size_t(i)][size_t(j)];
  std::sort(sorted.begin(), sorted.begin() + sortedCount);

  // Somebody has no way at all until the longest of the shortest ones is open.
  int32_t longest = 0;
  for (int32_t i = 0; i < count; ++i) {
    int32_t fromHere = TooFar, toHere = TooFar;
    for (int32_t j = 0; j < count; ++j) {
      fromHere = std::min(fromHere, costs[size_t(i)][size_t(j)]);
      toHere = std::min(toHere, costs[size_t(j)][size_t(i)]);
    }
    longest = std::max({longest, fromHere, toHere});
  }

  for (int32_t threshold = count; threshold < sortedCount; threshold += 5) {
    // Skips thresholds that surely leave somebody without a way. The last one is tried in any
    // case, so that there is a result.
    if (sorted[size_t(threshold)] <= longest && threshold < sortedCount - 5) continue;
    // A new problem each time, because Solve changes the costs and the sums it keeps.
    Hungarian problem(count, count);
    for (int32_t i = 0; i < count; ++i)
      for (int32_t j = 0; j < count; ++j) {
        const int32_t cost = costs[size_t(i)][size_t(j)];
        // Rows are places and columns are players here, so ColumnOf(j) below names the player for
        // place j.
        problem.Cost(j, i) = cost < sorted[size_t(threshold)] ? cost : TooFar;
      }
    const int32_t total = problem.Solve();
    for (int32_t j = 0; j < count; ++j) assignment[size_t(problem.ColumnOf(j))] = j;
    // A total below TooFar shows that no closed way was used.
    if (total < TooFar || threshold >= sortedCount - 5) break;
  }
  return assignment;
}

std::vector<int32_t> FormationRemapUtil::Remap(std::span<const Vector3> playerPositions,
                                               std::span<const Vector3> formationPositions) {
  // Each player keeps his own number unless something better is found; this is also the answer
  // when the counts don't fit.
  std::vector<int32_t> mapping(playerPositions.size());
  std::iota(mapping.begin(), mapping.end(), 0);
  if (playerPositions.size() != formationPositions.size() || playerPositions.size() > size_t(PlayersInTeam)) {
    core::QvLog::Error("Can't assign " + std::to_string(playerPositions.size()) + " players to " +
                       std::to_string(formationPositions.size()) + " positions");
    return mapping;
  }

  std::array<std::array<int32_t, Hungarian::MaxSize>, Hungarian::MaxSize> distances = {};  // in millimetres
  // Number 0 isn't part of the exchange and keeps his place. The others are shifted down by one
  // here and back up when the mapping is filled.
  for (size_t i = 1; i < playerPositions.size(); ++i)
    for (size_t j = 1; j < formationPositions.size(); ++j)
      distances[i - 1][j - 1] = base::ToNearestEven(Distance(playerPositions[i], formationPositions[j]) * 1000);
  const Assignment assignment = AssignNearest(distances, int32_t(mapping.size()) - 1);
  for (size_t i = 1; i < mapping.size(); ++i)
    if (assignment[i - 1] != None) mapping[i] = assignment[i - 1] + 1;
  return mapping;
}

}  // namespace football
