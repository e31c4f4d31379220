/*
 * Makes a match out of scenarios drawn at random from the shipped collection. Copies of them get
 * an attacking side, a minute and a duration; the selection and both shuffles use the turn's
 * random generator. The collection is read at the first call and then kept.
 */
#include "backend/game/HighlightScenarios.h"

#include <algorithm>

#include "platform/storage/Folders.h"
#include "world/Clubs.h"

namespace backend {

using namespace Communication;

namespace {

constexpr int32_t HighlightsOfAMatch = 8, LastMinute = 90;
constexpr int32_t Duration = 40;  // seconds

// All that the game ships with.
const std::vector<std::shared_ptr<Scenario>>& AllScenarios() {
  static const auto all = Serializer().Deserialize<MatchScenarios>(
      platform::ReadFile(platform::ShippedFolder() / "Server" / "MatchScenarios"));
  return all->scenarios;
}

}  // namespace

std::shared_ptr<MatchScenarios> ScenariosForMatch(const Turn& turn, bool isUserHome, int32_t lead) {
  std::vector<std::shared_ptr<Scenario>> chosen;
  std::sample(AllScenarios().begin(), AllScenarios().end(), std::back_inserter(chosen), HighlightsOfAMatch,
              turn.random);
  // std::sample keeps the collection's order, so the chosen ones have to be mixed afterwards.
  std::shuffle(chosen.begin(), chosen.end(), turn.random);

  constexpr int32_t half = HighlightsOfAMatch / 2;
  std::array<bool, HighlightsOfAMatch> isUserAttacking = {};
  // A lead of three times LeadForAttack would give 4 + 3 attacks and is held at 6; however weak
  // the user is, he keeps 2.
  std::fill_n(isUserAttacking.begin(), std::clamp(half + lead / world::LeadForAttack, half - 2, half + 2), true);
  std::shuffle(isUserAttacking.begin(), isUserAttacking.end(), turn.random);
  const auto match = New<MatchScenarios>();
  for (int32_t i = 0; i < int32_t(chosen.size()); ++i) {
    // 90 / 8 gives 11: the first highlight lies within 1 to 11, the last within 78 to 88. The
    // ranges don't overlap, so the minutes ascend.
    constexpr int32_t step = LastMinute / HighlightsOfAMatch;
    // A copy, because the collection serves later matches too.
    auto highlight = *chosen[size_t(i)];
    highlight.isHomeAttacking = isUserAttacking[size_t(i)] == isUserHome;
    highlight.minute = turn.Roll(i * step + 1, (i + 1) * step);
    highlight.duration = Duration;
    match->scenarios.push_back(New<Scenario>(std::move(highlight)));
  }
  return match;
}

}  // namespace backend
