/*
 * Turns a table of attacks into scenarios with eleven players on each side. The table first
 * describes patterns of attack and defence relative to the ball, then names two of them for a
 * place of the ball. Compose sets the players out, scatters them a little by a seeded random,
 * pushes them apart and back from offside, and finally turns them and names their positions. The
 * same table thus gives the same scenarios again.
 */
#include "assets/scenarios/Lines.h"
#include "assets/scenarios/Tables.h"
#include "core/helpers/RandomUtil.h"

namespace scenarios {

using enum match::HighlightActionType;
using match::ControllerType;
using match::PositionOnPitch;

namespace {

constexpr float GoalLine = 52.5f, Room = 3;  // metres between two players

// onTheWay is in percent: from 0 at the ball to 100 at the goal line, or below 0 behind the ball,
// where 100 stands for 25 metres. aside is in metres and is added as it is.
struct Point {
  float onTheWay, aside;
};
using Pattern = std::vector<Point>;

// With the ball at one side, the others stay nearer to the middle than their way to it.
Vector3 PlaceOf(Point point, Vector3 ball) {
  const float way = point.onTheWay / 100;
  // With the ball at x 20, z 10, the point 50, -5 gives x = 20 + 0.5 * 32.5 = 36.25 and z = 10 *
  // 0.75 * 0.5 - 5 = -1.25. The point -40, 0 lies behind at x 10, z 6.
  const float x = ball.x + way * (way >= 0 ? GoalLine - ball.x : 25);
  const float z = ball.z * 0.75f * (way >= 0 ? 1 - way : 1 + way / 2) + point.aside;
  // What goes beyond 30 to the side is folded back by half: 34 becomes 28, so that players don't
  // pile up on one line.
  return {std::clamp(x, -45.f, 50.f), 0, std::abs(z) > 30 ? std::copysign(30 - (std::abs(z) - 30) / 2, z) : z};
}

// In degrees, with 0 towards +z and 90 towards +x, as orientations are counted here.
float Angle(Vector3 from, Vector3 to) { return std::atan2(to.x - from.x, to.z - from.z) * 180 / 3.14159265f; }

// Where a goalkeeper wants to be, or the highlight would begin with his going there: on the ball's way to his goal, the
// farther out the more it comes from the side.
Vector3 PlaceOfGoalkeeper(float goalLine, Vector3 ball) {
  constexpr float StraightAhead = 1, Beside = 3;
  const Vector3 goal = {goalLine, 0, 0}, way = (ball - goal).Normalized();
  // From 0 for a ball straight in front to 1 for one on the goal line. A ball 20 out and 20 to the
  // side gives 0.5, so he stands 1 + 3 * 0.5 = 2.5 from the middle of his goal.
  const float aside = std::atan2(std::abs(way.z), std::abs(way.x)) / (3.14159265f / 2);
  return goal + way * (StraightAhead + Beside * aside);
}

// Whoever stands too near to somebody steps back from him. The first one, who has the ball, stays.
void MakeRoom(std::vector<Vector3*> players) {
  // Parting two players can push one of them towards a third, hence the many rounds.
  for (int32_t round = 0; round < 60; ++round)
    for (size_t a = 0; a < players.size(); ++a)
      for (size_t b = a + 1; b < players.size(); ++b) {
        const Vector3 way = *players[b] - *players[a];
        if (way.Length() >= Room) continue;
        // Both go half of what is missing: at a distance of 2, each steps 0.5. Beside the first
        // player, the other goes the whole way. Two on the same spot have no direction between
        // them and part along z.
        const Vector3 step = (way.Length() > 0.01f ? way.Normalized() : Vector3(0, 0, 1)) * ((Room - way.Length()) / 2);
        if (a != 0) *players[a] += -1 * step;
        *players[b] += a != 0 ? step : 2 * step;
      }
}

// A 4-4-2 of whoever is there: from the deepest four on, and each line from the right to the left.
void NamePositions(match::TeamScenarioDataWrapper& team) {
  using enum PositionOnPitch;
  constexpr PositionOnPitch lines[] = {DR, DC, DC, DL, MR, MC, MC, ML, ST, ST};
  constexpr size_t ends[] = {0, 4, 8, 10};
  // Holds indices of players without the goalkeeper, who is 0. Both teams must have eleven
  // players, which ReadAttacks ensures by the size of the patterns.
  std::vector<size_t> order(10);
  for (size_t i = 0; i < order.size(); ++i) order[i] = i + 1;
  const auto by = [&](auto measure) {
    return [&, measure](size_t a, size_t b) { return measure(team.positions[a]) < measure(team.positions[b]); };
  };
  // The goalkeeper already faces the ball, so the sign of his orientation tells which way the team
  // plays. Orientations must therefore be set before this is called.
  const float forward = team.orientations[0] > 0 ? 1.f : -1.f;
  std::sort(order.begin(), order.end(), by([=](Vector3 p) { return forward * p.x; }));
  team.positionsOnPitch.assign(11, GK);
  for (size_t line = 0; line < 3; ++line) {
    std::sort(order.begin() + ends[line], order.begin() + ends[line + 1], by([=](Vector3 p) { return forward * p.z; }));
    for (size_t i = ends[line]; i < ends[line + 1]; ++i) team.positionsOnPitch[order[i]] = lines[i];
  }
}

ScenarioDataWrapper Compose(Vector3 ball, const Pattern& attack, const Pattern& defence, uint64_t seed) {
  core::Random random(seed);  // people don't stand on lines
  const auto near = [&](Point point) {
    const float x = random.NextFloat(-1.2f, 1.2f), z = random.NextFloat(-1.8f, 1.8f);
    return PlaceOf(point, ball) + Vector3(x, 0, z);
  };

  ScenarioDataWrapper scenario;
  scenario.isAttackingOnRightGoal = true;
  scenario.playerWithBallIndex = 1;
  auto& attackers = scenario.attackingTeamData;
  auto& defenders = scenario.defendingTeamData;
  // The ball's owner comes second, to agree with playerWithBallIndex.
  attackers.positions = {PlaceOfGoalkeeper(-GoalLine, ball), ball};
  defenders.positions = {PlaceOfGoalkeeper(GoalLine, ball)};
  for (const Point point : defence) defenders.positions.push_back(near(point));
  for (const Point point : attack) attackers.positions.push_back(near(point));

  // The pointers lead into both vectors, which must not grow from here on. The ball's owner is
  // first, so MakeRoom leaves him at the ball; the goalkeepers aren't moved at all.
  std::vector<Vector3*> players;
  for (size_t i = 1; i < attackers.positions.size(); ++i) players.push_back(&attackers.positions[i]);
  for (size_t i = 1; i < defenders.positions.size(); ++i) players.push_back(&defenders.positions[i]);
  // Stepping back from offside brings players close together, and making room may push them
  // forward again, so the two take turns. If the ball is at x 20 and the deepest defender at 38,
  // attackers are held at 37.3 or less.
  for (int32_t round = 0; round < 4; ++round) {
    float offsideLine = ball.x;
    for (size_t i = 1; i < defenders.positions.size(); ++i)
      offsideLine = std::max(offsideLine, defenders.positions[i].x);
    for (size_t i = 2; i < attackers.positions.size(); ++i)
      attackers.positions[i].x = std::min(attackers.positions[i].x, offsideLine - 0.7f);
    MakeRoom(players);
  }

  attackers.orientations = {std::round(Angle(attackers.positions[0], ball))};
  defenders.orientations = {std::round(Angle(defenders.positions[0], ball))};
  const Vector3 goal = {GoalLine, 0, 0};
  for (size_t i = 1; i < attackers.positions.size(); ++i)
    attackers.orientations.push_back(std::round(Angle(attackers.positions[i], i == 1 ? goal : (goal + ball) / 2)));
  for (size_t i = 1; i < defenders.positions.size(); ++i)
    defenders.orientations.push_back(std::round(Angle(defenders.positions[i], ball)));
  for (auto* team : {&attackers, &defenders}) {
    for (auto& position : team->positions)
      position = {std::round(position.x * 10) / 10, 0, std::round(position.z * 10) / 10};
    team->controllerTypes.assign(team->positions.size(), ControllerType::VostraneRavikController);
    NamePositions(*team);
  }

  scenario.successCriteria.actionTypes = {Goal};
  scenario.endingCriteria.actionTypes = {Goal, Intercepted, OutOfBounds, Missed, Blocked, TimeOut};
  return scenario;
}

}  // namespace

Scenarios ReadAttacks(const std::filesystem::path& table) {
  std::map<std::string, std::map<std::string, Pattern>> patterns;
  // Points into the map, whose elements stay where they are as others are added. It is null while
  // the lines describe scenarios.
  Pattern* pattern = nullptr;
  std::string group;
  std::map<std::string, int32_t> counts;  // a group may go on further below
  Scenarios scenarios;
  ForEachLine(table, [&](const std::string& line) {
    std::istringstream words(line);
    if (line[0] != ' ') {
      group = Next<std::string>(words);
      const bool isPattern = group == "attack" || group == "defence";
      pattern = isPattern ? &patterns[group][Next<std::string>(words)] : nullptr;
      return;
    }
    if (pattern) {
      while (words >> std::ws, !words.eof()) {
        const auto onTheWay = Next<float>(words);
        pattern->push_back({onTheWay, Next<float>(words)});
      }
      // The ball's owner and the goalkeepers aren't in a pattern, hence 9 and 10. As this is
      // checked after every line, a pattern has to fit on one.
      if (pattern->size() != (group == "attack" ? 9 : 10)) throw base::FormatException("Not all players are there");
      return;
    }
    const auto x = Next<float>(words), z = Next<float>(words);
    // A pattern must stand above the scenarios that use it; at throws for an unknown name.
    const auto& attack = patterns["attack"].at(Next<std::string>(words));
    const auto& defence = patterns["defence"].at(Next<std::string>(words));
    // The right side is evaluated first, so the very first scenario gets seed 1. One that is
    // inserted further up shifts the seeds of all below it, and their players scatter differently.
    scenarios[group + "_" + std::to_string(counts[group]++)] =
        Compose({x, 0, z}, attack, defence, scenarios.size() + 1);
  });
  return scenarios;
}

}  // namespace scenarios
