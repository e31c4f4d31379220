/*
 * Makes lists of highlights from several sources by much the same path: choose names or data, have
 * MatchDataHelper convert them, and add the minute, the duration and who attacks. Most lists then
 * pass through DataOf, which numbers them, while tutorial lessons and penalty kicks are numbered
 * where they are made. TakeOne uses up a copy of the library's names, so that a draw doesn't
 * repeat. A name that the library doesn't know still makes a highlight, only one without a
 * scenario.
 */
#include "match/scenarios/MatchDirector.h"

#include "base/Rounding.h"
#include "core/helpers/ListExtensions.h"
#include "core/helpers/RandomUtil.h"
#include "core/helpers/StringFormat.h"
#include "match/scenarios/MatchDataHelper.h"
#include "match/scenarios/ScenarioLibrary.h"
#include "match/settings/SimulationSettings.h"

namespace match {

using core::RandomUtil;
using enum ScenarioDifficulty;

namespace {

constexpr int32_t HighlightsOfAMatch = 8, LastMinute = 90;
constexpr int32_t Duration = 40, TestDuration = 60;  // seconds

// The order here becomes the order of the phases, and the place in the array becomes the
// highlight's index. The numbers in the names are no indexes, since they leave out 9 and 10:
// _Tutorial_011 is the ninth entry and gets index 8.
constexpr std::pair<const char*, TutorialPhase> Lessons[] = {
    {"_Tutorial_001", TutorialPhase::V2_Shoot1},        {"_Tutorial_002", TutorialPhase::V2_Shoot2},
    {"_Tutorial_003", TutorialPhase::V2_Shoot3},        {"_Tutorial_004", TutorialPhase::V2_PassAndShoot1},
    {"_Tutorial_005", TutorialPhase::V2_PassAndShoot2}, {"_Tutorial_006", TutorialPhase::V2_PassAndShoot3},
    {"_Tutorial_007", TutorialPhase::V2_ThroughPass1},  {"_Tutorial_008", TutorialPhase::V2_ThroughPass2},
    {"_Tutorial_011", TutorialPhase::V2_Loft},          {"_Tutorial_012", TutorialPhase::V2_LoftPractice},
    {"_Tutorial_013", TutorialPhase::V2_Move1},         {"_Tutorial_014", TutorialPhase::V2_Move2},
    {"_Tutorial_015", TutorialPhase::V2_FreePractice1}, {"_Tutorial_016", TutorialPhase::V2_FreePractice2},
    {"_Tutorial_017", TutorialPhase::V2_FreePractice3},
};

int32_t NewSeed() { return RandomUtil::GetRandomInt(0, std::numeric_limits<int32_t>::max()); }

// Moves each highlight into a shared object of its own. An index set earlier is overwritten with
// the place in the list, so callers needn't number anything.
HighlightData DataOf(std::vector<Highlight> highlights) {
  HighlightData data;
  for (auto& highlight : highlights) {
    highlight.highlightIndex = int32_t(data.highlights.size());
    data.highlights.push_back(std::make_shared<Highlight>(std::move(highlight)));
  }
  return data;
}

// Takes a name at random out of the list; empty when none is left.
std::string TakeOne(MatchDirector::Names& names) {
  // Without this, a number would be drawn from an empty range. The draw below relies on
  // GetRandomInt leaving out its upper bound, as begin() plus the size lies past the last name.
  if (names.empty()) return "";
  const auto taken = names.begin() + RandomUtil::GetRandomInt(0, int32_t(names.size()));
  // Copied before the erase, after which the iterator no longer leads to this name.
  const std::string name = *taken;
  names.erase(taken);
  return name;
}

// The minutes between equal parts of a match.
int32_t StepFor(size_t highlights) { return int32_t((LastMinute - 1) / (double(highlights) + 1)); }

}  // namespace

MatchDirector::Names MatchDirector::AllAvailableScenarios() { return ScenarioLibrary::Instance().Names(); }
MatchDirector::Names MatchDirector::TestingDefenseScenarios() {
  return ScenarioLibrary::Instance().Names("TestingDefenseScenarios");
}
// The caller gets a list of its own and may take names out of it without changing the library.
MatchDirector::Names MatchDirector::AllGeneratedScenarios() {
  return ScenarioLibrary::Instance().Names("GeneratedScenarios");
}
MatchDirector::Names MatchDirector::TutorialScenarios() { return ScenarioLibrary::Instance().Names("TutorialV2"); }

// Who attacks decides the formations, and whether that is the user decides the goal. If the user
// is away and the visitors attack, isHome and isUserHome are both false, hence equal: the attack
// goes to the right goal, with awayFormation for the attackers and homeFormation for the
// defenders.
HighlightData MatchDirector::CreateHighlightData(const Communication::MatchScenarios& scenarios,
                                                 SquadFormation homeFormation, SquadFormation awayFormation,
                                                 bool isUserHome) {
  std::vector<Highlight> highlights;
  for (const auto& scenario : scenarios.scenarios) {
    // One entry without an id fails the whole call; no partial list is returned.
    if (scenario->id.empty()) throw base::Exception("ScenarioId is null!");
    const bool isHome = scenario->isHomeAttacking;
    // An entry without data is converted from a default ScenarioData, so the pointer may be null.
    const ScenarioDataWrapper data(scenario->data ? *scenario->data : Communication::ScenarioData());
    highlights.push_back({.scenarioId = scenario->id,
                          .minute = scenario->minute,
                          .duration = scenario->duration,
                          .isHomeAttacking = isHome,
                          .isLocalUserHome = isUserHome,
                          .highlightScenario = MatchDataHelper::ConvertScenarioToHighlight(
                              data, isHome == isUserHome, isHome ? homeFormation : awayFormation,
                              isHome ? awayFormation : homeFormation, scenario->difficulty),
                          .randomSeed = NewSeed()});
  }
  return DataOf(std::move(highlights));
}

HighlightData MatchDirector::CreateHighlightDataForUserTest(SquadFormation homeFormation, SquadFormation awayFormation,
                                                            bool isHomeAttacking, bool isUserHome) {
  // This is also the order of play, so the difficulty never falls from one highlight to the next.
  constexpr ScenarioDifficulty difficulties[HighlightsOfAMatch] = {EASY, EASY, EASY, EASY, MEDIUM, MEDIUM, HARD, HARD};
  std::map<ScenarioDifficulty, Names> names;  // each from all of them
  // Each difficulty has a full list of its own. No entry is drawn twice within a difficulty, but
  // an easy and a hard highlight may get the same one.
  for (const auto difficulty : difficulties) names[difficulty] = AllGeneratedScenarios();

  std::vector<Highlight> highlights;
  for (const auto difficulty : difficulties) {
    const auto name = TakeOne(names[difficulty]);
    // StepFor(8) is 89 / 9 cut to 9, so the highlights come at the minutes 9, 18 and so on up to
    // 72. The size is read before the new one is added, hence the + 1.
    highlights.push_back({.scenarioId = name,
                          .minute = StepFor(HighlightsOfAMatch) * (int32_t(highlights.size()) + 1),
                          .duration = Duration,
                          .isHomeAttacking = isHomeAttacking,
                          .isLocalUserHome = isUserHome,
                          .highlightScenario = MatchDataHelper::ConvertScenarioToHighlight(
                              name, isHomeAttacking, isHomeAttacking ? homeFormation : awayFormation,
                              isHomeAttacking ? awayFormation : homeFormation, difficulty),
                          .randomSeed = RandomUtil::GetRandomInt(1, 10000)});
  }
  return DataOf(std::move(highlights));
}

HighlightData MatchDirector::CreateHighlightDataForNewMatchFlow(SquadFormation homeFormation,
                                                                SquadFormation awayFormation,
                                                                bool isOnlyAwayAttacking) {
  std::vector<int32_t> minutes(LastMinute);
  for (int32_t minute = 0; minute < LastMinute; ++minute) minutes[size_t(minute)] = minute + 1;
  // Eight different minutes out of 1 to 90. They are sorted because they are given out by index
  // below, and the highlights must follow the clock.
  minutes = core::GetRandomUnique(minutes, HighlightsOfAMatch);
  std::sort(minutes.begin(), minutes.end());
  std::array<bool, HighlightsOfAMatch> isHomeAttacking = {};
  // Home gets four of the eight attacks, which the shuffle then spreads. If only the visitors
  // attack, all stay false and the shuffle changes nothing.
  if (!isOnlyAwayAttacking) std::fill_n(isHomeAttacking.begin(), HighlightsOfAMatch / 2, true);
  core::Shuffle(isHomeAttacking, false);

  std::map<ScenarioDifficulty, Names> names;
  std::vector<Highlight> highlights;
  for (size_t i = 0; i < HighlightsOfAMatch; ++i) {
    const auto difficulty = ScenarioDifficulty(RandomUtil::GetRandomInt(0, 3));
    // A list is fetched when its difficulty first comes up and is then used up, so it must not be
    // fetched again for a later highlight.
    if (!names.contains(difficulty)) names[difficulty] = AllGeneratedScenarios();
    const auto name = TakeOne(names[difficulty]);
    const bool isHome = isHomeAttacking[i];
    highlights.push_back(
        {.scenarioId = name,
         .minute = minutes[i],
         .duration = Duration,
         .isHomeAttacking = isHome,
         .highlightScenario = MatchDataHelper::ConvertScenarioToHighlight(
             name, isHome, isHome ? homeFormation : awayFormation, isHome ? awayFormation : homeFormation, difficulty),
         .randomSeed = NewSeed()});
  }
  return DataOf(std::move(highlights));
}

HighlightData MatchDirector::CreateHighlightDataForScenarios(const Names& scenarios, SquadFormation homeFormation,
                                                             SquadFormation awayFormation, bool isHomeAttacking,
                                                             bool isUserHome) {
  int32_t minute = 0;
  std::vector<Highlight> highlights;
  for (const auto& name : scenarios) {
    // StepFor(1) is 89 / 2 cut to 44, so a single scenario comes within five minutes of 44. From
    // 89 names on the step is 0 and the random part may be negative; the minimum of 1 still moves
    // each highlight on.
    minute += std::max(StepFor(scenarios.size()) + RandomUtil::GetRandomInt(-5, 5), 1);  // no clock runs back
    highlights.push_back({.scenarioId = name,
                          .minute = minute,
                          .duration = TestDuration,
                          .isHomeAttacking = isHomeAttacking,
                          .isLocalUserHome = isUserHome,
                          .highlightScenario = MatchDataHelper::ConvertScenarioToHighlight(
                              name, isHomeAttacking, homeFormation, awayFormation, MEDIUM)});
  }
  return DataOf(std::move(highlights));
}

HighlightData MatchDirector::CreateHighlightDataForScenarios(const ScenarioDataWrapper& scenario,
                                                             SquadFormation homeFormation, SquadFormation awayFormation,
                                                             bool isHomeAttacking) {
  // The data is converted directly and needn't be in the library; the id is only a label.
  return DataOf({{.scenarioId = "ScenarioEditor",
                  .minute = 5,
                  .duration = TestDuration,
                  .isHomeAttacking = isHomeAttacking,
                  .highlightScenario = MatchDataHelper::ConvertScenarioToHighlight(
                      scenario, isHomeAttacking, homeFormation, awayFormation, MEDIUM)}});
}

HighlightData MatchDirector::CreateHighlightDataForReplay(const ReplayData& replay, SquadFormation homeFormation,
                                                          SquadFormation awayFormation) {
  // If the start was recorded, its scenario is taken as it is and both formations are ignored.
  // Otherwise the scenario is looked up by name and the user counts as home, which is why
  // isHomeAttacking can also tell whether the right goal is attacked.
  const Highlight highlight = {.scenarioId = replay.scenarioId,
                               .duration = Duration,
                               .isHomeAttacking = replay.isHomeAttacking,
                               .isLocalUserHome = !replay.start || replay.start->isUserHome,
                               .highlightScenario = replay.start ? replay.start->scenario
                                                                 : MatchDataHelper::ConvertScenarioToHighlight(
                                                                       replay.scenarioId, replay.isHomeAttacking,
                                                                       homeFormation, awayFormation, EASY),
                               .randomSeed = replay.randomSeed,
                               .isPenalty = replay.start && replay.start->isPenalty};
  // Four copies with the same seed, which differ only in the index that DataOf gives them.
  return DataOf(std::vector<Highlight>(4, highlight));
}

MatchTutorialState MatchDirector::CreateMatchTutorialState() {
  MatchTutorialState state;
  for (const auto& [scenario, phase] : Lessons) {
    // The duration is the largest int32_t, far longer than anybody plays a lesson.
    const auto highlight = GetDefaultHighlight(0, true, scenario, EASY, std::numeric_limits<int32_t>::max());
    // These highlights don't pass through DataOf, so the index is set here, before push_back,
    // while the size still equals the place to come.
    highlight->highlightIndex = int32_t(state.allPhases.size());
    state.allPhases.push_back({phase, highlight});
  }
  return state;
}

HighlightData MatchDirector::GetHighlightDataForTutorial(const MatchTutorialState& tutorialState) {
  HighlightData data;
  // Only the pointers are copied: a change to one of these highlights shows in the tutorial state
  // too.
  for (const auto& phase : tutorialState.allPhases) data.highlights.push_back(phase.highlight);
  return data;
}

std::shared_ptr<Highlight> MatchDirector::GetDefaultHighlight(int32_t minute, bool isHomeAttacking,
                                                              const std::string& scenarioName,
                                                              ScenarioDifficulty difficulty, int32_t duration) {
  return std::make_shared<Highlight>(
      Highlight{.scenarioId = scenarioName,
                .minute = minute,
                .duration = duration,
                .isHomeAttacking = isHomeAttacking,
                .highlightScenario = MatchDataHelper::ConvertScenarioToHighlight(
                    scenarioName, isHomeAttacking, SquadFormation::F442, SquadFormation::F442, difficulty)});
}

// Each pass of the outer loop gives one kick to either side. With the user away, a starting index
// of 6 and round 1, the first pass gives kick 6 to awayShooters[0] on the right goal and kick 7 to
// homeShooters[0] on the left. Both are tie-breaks with the id PenaltiesRound2.
HighlightData::Highlights MatchDirector::GetHighlightsForPenalty(
    SquadFormation homeFormation, SquadFormation awayFormation, const std::vector<int32_t>& homeShooters,
    const std::vector<int32_t>& awayShooters, int32_t startingHighlightIndex, bool isUserHome, int32_t round) {
  HighlightData::Highlights kicks;
  // The shorter list sets the number of passes; shooters beyond it don't kick.
  for (size_t i = 0; i < std::min(homeShooters.size(), awayShooters.size()); ++i)
    for (const bool isHome : {isUserHome, !isUserHome}) {
      const bool isUser = isHome == isUserHome;
      kicks.push_back(std::make_shared<Highlight>(
          Highlight{.scenarioId = core::Substitute("PenaltiesRound{0}", round + 1),
                    .highlightIndex = startingHighlightIndex + int32_t(kicks.size()),
                    .minute = LastMinute,
                    .duration = base::ToNearestEven(SimulationSettings::I().penaltyShootingDuration),
                    .isHomeAttacking = isHome,
                    .isLocalUserHome = isUserHome,
                    .highlightScenario = MatchDataHelper::CreatePenaltyScenario(
                        isHome ? homeFormation : awayFormation, isHome ? awayFormation : homeFormation,
                        (isHome ? homeShooters : awayShooters)[i], isUser, EASY),
                    .randomSeed = NewSeed(),
                    .isPenalty = true,
                    .isPenaltyTieBreak = round > 0}));
    }
  return kicks;
}

}  // namespace match
