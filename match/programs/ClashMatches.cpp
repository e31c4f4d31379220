/*
 * Measures the card clash by simulation and prints tables. By default it plays many matches for
 * each of several differences in rating and counts wins, draws, losses and scores. With "balance"
 * it runs the scenarios of CardClashBalanceTest side by side and prints how clashes and highlights
 * are shared out. Main sets up a headless host and services on a temporary folder before either of
 * them runs.
 */
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <future>
#include <numeric>

#include "base/Program.h"
#include "match/clash/CardClashBalanceTest.h"
#include "match/clash/ClashMatch.h"
#include "platform/Services.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/storage/TemporaryFolder.h"

namespace match {
namespace {

constexpr const char* Help =
    "clash_matches [MATCHES]   how so many matches end for each difference in strength, 10000 if not told\n"
    "clash_matches balance     what single differences between two teams do to the card clash\n";

constexpr int32_t Rating = 70;

// The players are drawn at random, but their stats are then overwritten with one rating and the
// tactics are neutral, so that strength is what sets two teams apart.
VodaRarezeda::TeamData Team(bool isHome, int32_t ovr) {
  VodaRarezeda::TeamData team = {.players = CardClashBalanceTest::GetRandomPlayers(isHome),
                                 .tacticsData = {.attackingSide = TacticAttackingSide::Neutral,
                                                 .mentality = TacticMentality::Neutral,
                                                 .actionPreference = ActionPreference::Neutral}};
  for (const auto& player : team.players) player->stats = VodaRarezeda::PlayerData::CreateAllStats(ovr);
  return team;
}

// How matches end between clubs of equal and of different strength.
void TellResults(int32_t matches) {
  using Clock = std::chrono::steady_clock;
  const auto start = Clock::now();
  std::printf("home is better by   home wins   draws   away wins   goals          most common results\n");
  // Added to the home side's rating only: -10 sets 60 against 70, and 20 sets 90 against 70.
  const int32_t differences[] = {-10, -5, 0, 1, 3, 5, 7, 10, 15, 20};
  for (const int32_t difference : differences) {
    int32_t wins = 0, losses = 0, homeGoals = 0, awayGoals = 0;
    std::map<std::pair<int32_t, int32_t>, int32_t> results;
    for (int32_t i = 0; i < matches; ++i) {
      const auto score = PlayClashMatch(Team(true, Rating + difference), Team(false, Rating));
      // A comparison adds 0 or 1. Draws aren't counted but are what remains: of 10000 matches with
      // 4500 wins and 3000 losses, 25% are draws.
      wins += score.GoalDifference() > 0;
      losses += score.GoalDifference() < 0;
      homeGoals += score.homeScore;
      awayGoals += score.awayScore;
      ++results[{score.homeScore, score.awayScore}];
    }
    const double all = matches;
    std::printf("%+17d %10.1f%% %6.1f%% %10.1f%%   %.2f : %.2f   ", difference, 100 * wins / all,
                100 * (matches - wins - losses) / all, 100 * losses / all, homeGoals / all, awayGoals / all);
    // Takes the most frequent score and erases it, so that the next round finds the runner-up. The
    // map is sorted, so of equally frequent scores the one with fewer home goals comes first.
    for (int32_t place = 0; place < 4 && !results.empty(); ++place) {
      const auto most = std::max_element(results.begin(), results.end(),
                                         [](const auto& a, const auto& b) { return a.second < b.second; });
      std::printf("  %d:%d", most->first.first, most->first.second);
      results.erase(most);
    }
    std::printf("\n");
  }
  const double seconds = std::chrono::duration<double>(Clock::now() - start).count();
  std::printf("%.0f matches a second\n", double(matches) * double(std::size(differences)) / seconds);
}

// Each on a core of its own.
void TellBalance() {
  using Test = CardClashBalanceTest;
  // The futures stand in the order of the scenarios and are collected in that order, whichever
  // finishes first. That is why the index also finds the right name below.
  std::vector<std::future<Test::Balance>> balances;
  for (const auto& scenario : Test::Scenarios())
    balances.push_back(std::async(std::launch::async, [&] { return Test::Count(scenario.home(), scenario.away()); }));
  std::printf(
      "home's difference             clashes won   highlights    more highlights for   ball changes sides\n"
      "                              home   away   home   away   home   equal   away   in a highlight\n");
  for (size_t i = 0; i < balances.size(); ++i) {
    const Test::Balance balance = balances[i].get();
    // A count of matches for each difference in highlights, with equality in the middle. With 9
    // entries the middle is index 4, the entries after it are matches where home had more, and 9 /
    // 2 = 4 is the number of highlights in a match.
    const auto middle = balance.differences.begin() + std::ssize(balance.differences) / 2;
    const double matches = std::accumulate(balance.differences.begin(), balance.differences.end(), 0);
    const double home = std::accumulate(middle + 1, balance.differences.end(), 0) / matches;
    const double equal = *middle / matches;
    const double all = balance.homeClashes + balance.awayClashes;
    // The mean of a distribution: shares of 0.5, 0.3 and 0.2 for no, one and two changes give 0.3
    // + 0.4 = 0.7.
    double changes = 0;
    for (size_t count = 0; count < balance.possessionChanges.size(); ++count)
      changes += double(count) * double(balance.possessionChanges[count]);
    const double highlights = double(std::ssize(balance.differences) / 2);
    std::printf("%-27s %5.0f%% %5.0f%% %6.1f %6.1f %5.0f%% %6.0f%% %5.0f%% %12.2f\n",
                std::string(Test::Scenarios()[i].command).c_str(), 100 * balance.homeClashes / all,
                100 * balance.awayClashes / all, double(balance.homeHighlights),
                highlights - double(balance.homeHighlights), 100 * home, 100 * equal, 100 * (1 - home - equal),
                changes);
  }
}

int Main(base::Arguments& arguments) {
  const bool isAboutBalance = arguments.Take("balance");
  const int32_t matches = arguments.NextNumber("MATCHES", std::optional(10000));
  arguments.End();

  const platform::HeadlessHost host;
  const platform::TemporaryFolder device;
  const platform::Services services(platform::FolderPaths::Under(platform::ShippedFolder(), device.path));
  // At least one match is played, as the shares and averages are divided by their number.
  isAboutBalance ? TellBalance() : TellResults(std::max(matches, 1));
  // The singletons go while host, folder and services still stand; those are destroyed in reverse
  // order when Main returns.
  core::Singletons::Clear();
  return 0;
}

}  // namespace
}  // namespace match

int main(int count, char** arguments) { return base::RunProgram(match::Help, match::Main, count, arguments); }
