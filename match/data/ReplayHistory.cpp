/*
 * Records highlights as they are played and gives back what is needed to play them again.
 * CreateReplayData() opens a record with the start conditions and AddInputToReplay() appends each
 * input to the newest record. For playback, PrepareMatch() restores the start and GetNextInput()
 * hands the inputs out in their old order. Inputs lie in one list per type, while inputOrder holds
 * the sequence across them. Static methods carry finished records on, as JSON or into the stored
 * history.
 */
#include "match/data/ReplayHistory.h"

#include <bit>

#include "base/Checked.h"
#include "core/json/JsonMapper.h"
#include "match/data/MatchData.h"
#include "match/settings/SimulationSettings.h"

namespace match {
namespace {

using football::PlayerStatsModel;

// Treats the whole struct as floats. std::bit_cast compiles only while the sizes match and the
// type is trivially copyable; a member of another type would be stored as its raw bits.
constexpr size_t NumbersOfAPlayer = sizeof(PlayerStatsModel) / sizeof(float);
using PlayerNumbers = std::array<float, NumbersOfAPlayer>;

// Writes the players end to end: with n numbers each, the second player starts at index n. The
// numbers follow the order of the struct's members, so reordering those changes what stored
// records mean.
std::vector<float> Flatten(const std::vector<PlayerStatsModel>& players) {
  std::vector<float> numbers;
  for (const PlayerStatsModel& player : players) {
    const auto own = std::bit_cast<PlayerNumbers>(player);
    numbers.insert(numbers.end(), own.begin(), own.end());
  }
  return numbers;
}

std::vector<PlayerStatsModel> Unflatten(const std::vector<float>& numbers) {
  std::vector<PlayerStatsModel> players;
  // A remainder too short for a whole player is left out.
  for (size_t i = 0; i + NumbersOfAPlayer <= numbers.size(); i += NumbersOfAPlayer) {
    PlayerNumbers own;
    std::copy_n(numbers.begin() + ptrdiff_t(i), NumbersOfAPlayer, own.begin());
    players.push_back(std::bit_cast<PlayerStatsModel>(own));
  }
  return players;
}

}  // namespace

void ReplayData::PrepareMatch(MatchData& matchData) const {
  // A record without a start leaves the match and the shared settings as they were.
  if (!start) return;
  matchData.isUserHome = start->isUserHome;
  matchData.homePlayerStats = Unflatten(start->homePlayerStats);
  matchData.awayPlayerStats = Unflatten(start->awayPlayerStats);
  // Overwrites only the MatchTraits part of the shared traits object; the rest of it stays.
  static_cast<model::MatchTraits&>(model::TraitsModel::Instance()) = start->traits;
  SimulationSettings::I().goalkeeperSettings.goalkeeperDefendingMode = start->goalkeeping;
}

void ReplayData::AddInput(const IInputData& input, const ReplayMoment& moment) {
  switch (input.InputType()) {
    case InputType::Pass: passInputs.push_back(dynamic_cast<const PassInputData&>(input)); break;
    case InputType::Shoot: shootInputs.push_back(dynamic_cast<const ShootInputData&>(input)); break;
    case InputType::Movement: movementInputs.push_back(dynamic_cast<const MovementInputData&>(input)); break;
    case InputType::Dive: diveInputs.push_back(dynamic_cast<const DiveInputData&>(input)); break;
    default: throw base::ArgumentOutOfRangeException("InputType");
  }
  // Comes after the typed list, so an input refused above leaves inputOrder and moments at equal
  // length.
  inputOrder.push_back(input.InputType());
  moments.push_back(moment);
}

std::shared_ptr<const IInputData> ReplayData::GetNextInput(int32_t numberOfInputsGiven) const {
  const InputType type = base::At(inputOrder, numberOfInputsGiven);
  // The number of earlier inputs of this type is the index in that type's list. For Pass, Shoot,
  // Pass with 2 given, the type is Pass and one came earlier, so passInputs[1] is next.
  const auto earlier = std::count(inputOrder.begin(), inputOrder.begin() + numberOfInputsGiven, type);
  switch (type) {
    case InputType::Pass: return std::make_shared<PassInputData>(base::At(passInputs, earlier));
    case InputType::Shoot: return std::make_shared<ShootInputData>(base::At(shootInputs, earlier));
    case InputType::Movement: return std::make_shared<MovementInputData>(base::At(movementInputs, earlier));
    case InputType::Dive: return std::make_shared<DiveInputData>(base::At(diveInputs, earlier));
  }
  throw base::ArgumentOutOfRangeException("InputType");
}

ReplayData& ReplayHistory::CurrentReplay() { return base::At(recentReplays, int64_t(recentReplays.size()) - 1); }

void ReplayHistory::CreateReplayData(const Highlight& highlight, const MatchData& matchData) {
  constexpr size_t Most = 50;  // each takes 20 KB
  // Drops the oldest record. This and the emplace_back() below can move the others, so a reference
  // from CurrentReplay() may not survive the call.
  if (recentReplays.size() >= Most) recentReplays.erase(recentReplays.begin());
  ReplayData& replay = recentReplays.emplace_back();
  replay.scenarioId = highlight.scenarioId;
  replay.randomSeed = highlight.randomSeed;
  replay.isHomeAttacking = highlight.isHomeAttacking;
  // Without a scenario the record gets no start, so IsExact() is false for it.
  if (!highlight.highlightScenario) return;
  replay.start = {.scenario = *highlight.highlightScenario,
                  .isUserHome = matchData.isUserHome,
                  .isPenalty = highlight.isPenalty,
                  .goalkeeping = SimulationSettings::I().goalkeeperSettings.goalkeeperDefendingMode,
                  .homePlayerStats = Flatten(matchData.homePlayerStats),
                  .awayPlayerStats = Flatten(matchData.awayPlayerStats),
                  .traits = model::TraitsModel::Instance()};
}

void ReplayHistory::AddInputToReplay(const IInputData& input, const ReplayMoment& moment) {
  // An input before the first highlight is dropped, where CurrentReplay() would throw.
  if (!recentReplays.empty()) recentReplays.back().AddInput(input, moment);
}

std::string ReplayHistory::GetRecentReplaysJson() { return core::QvJsonMapper::ToJson(I().recentReplays); }

void ReplayHistory::SaveReplaysToHistory(const std::string& replayListJson) {
  // Parsed in full before the insert, so a parse that throws leaves history alone.
  const auto saved = core::QvJsonMapper::ToObject<std::vector<ReplayData>>(replayListJson);
  I().history.insert(I().history.end(), saved.begin(), saved.end());
}

void ReplayHistory::SaveLastReplaysToHistory(int32_t numberToSave) {
  const auto& recent = I().recentReplays;
  // Keeps the iterator below in range: 5 asked with 3 there copies 3, and -1 copies none.
  const auto count = std::clamp<int64_t>(numberToSave, 0, int64_t(recent.size()));
  I().history.insert(I().history.end(), recent.end() - count, recent.end());
}

void Describe(base::Description<ReplayMoment>& type) {
  using Self = ReplayMoment;
  type.Name("ReplayMoment").Field<&Self::tick>("Tick").Field<&Self::playerId>("PlayerId");
  type.Field<&Self::greenTargetSize>("GreenTargetSize").Field<&Self::yellowTargetSize>("YellowTargetSize");
}

void Describe(base::Description<ReplayStart>& type) {
  using Self = ReplayStart;
  type.Name("ReplayStart").Field<&Self::scenario>("Scenario").Field<&Self::isUserHome>("IsUserHome");
  type.Field<&Self::isPenalty>("IsPenalty").Field<&Self::goalkeeping>("Goalkeeping");
  type.Field<&Self::homePlayerStats>("HomePlayerStats").Field<&Self::awayPlayerStats>("AwayPlayerStats");
  type.Field<&Self::traits>("Traits");
}

// Names each field of ReplayData; one added to the struct has to be added here too.
void Describe(base::Description<ReplayData>& type) {
  type.Name("ReplayData");
  type.Field<&ReplayData::scenarioId>("ScenarioId");
  type.Field<&ReplayData::randomSeed>("RandomSeed");
  type.Field<&ReplayData::isHomeAttacking>("IsHomeAttacking");
  type.Field<&ReplayData::description>("Description");
  type.Field<&ReplayData::inputOrder>("InputOrder");
  type.Field<&ReplayData::passInputs>("PassInputs");
  type.Field<&ReplayData::shootInputs>("ShootInputs");
  type.Field<&ReplayData::movementInputs>("MovementInputs");
  type.Field<&ReplayData::diveInputs>("DiveInputs");
  type.Field<&ReplayData::start>("Start").Field<&ReplayData::moments>("Moments");
  type.Field<&ReplayData::timeOutTick>("TimeOutTick");
}

// Only history is described; recentReplays and activeReplay belong to the running game and are
// left out.
void ReplayHistory::Describe(base::Description<ReplayHistory>& type) {
  type.Name("ReplayHistory").Field<&ReplayHistory::history>("History");
}

}  // namespace match
