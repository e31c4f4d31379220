#include "match/data/ReplayHistory.h"

#include "base/Checked.h"
#include "core/json/JsonMapper.h"
#include "match/data/Highlight.h"

namespace match {

void ReplayData::AddInput(const IInputData& input) {
  switch (input.InputType()) {
    case InputType::Pass: passInputs.push_back(dynamic_cast<const PassInputData&>(input)); break;
    case InputType::Shoot: shootInputs.push_back(dynamic_cast<const ShootInputData&>(input)); break;
    case InputType::Movement: movementInputs.push_back(dynamic_cast<const MovementInputData&>(input)); break;
    case InputType::Dive: diveInputs.push_back(dynamic_cast<const DiveInputData&>(input)); break;
    default: throw base::ArgumentOutOfRangeException("InputType");
  }
  inputOrder.push_back(input.InputType());
}

std::shared_ptr<const IInputData> ReplayData::GetNextInput(int32_t numberOfInputsGiven) const {
  const InputType type = base::At(inputOrder, numberOfInputsGiven);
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

void ReplayHistory::CreateReplayData(const Highlight& highlight) {
  recentReplays.push_back({.scenarioId = highlight.scenarioId,
                           .randomSeed = highlight.randomSeed,
                           .isHomeAttacking = highlight.isHomeAttacking});
}

void ReplayHistory::AddInputToReplay(const IInputData& input) {
  if (!recentReplays.empty()) recentReplays.back().AddInput(input);
}

std::string ReplayHistory::GetRecentReplaysJson() { return core::QvJsonMapper::ToJson(I().recentReplays); }

void ReplayHistory::SaveReplaysToHistory(const std::string& replayListJson) {
  const auto saved = core::QvJsonMapper::ToObject<std::vector<ReplayData>>(replayListJson);
  I().history.insert(I().history.end(), saved.begin(), saved.end());
}

void ReplayHistory::SaveLastReplaysToHistory(int32_t numberToSave) {
  const auto& recent = I().recentReplays;
  const auto count = std::clamp<int64_t>(numberToSave, 0, int64_t(recent.size()));
  I().history.insert(I().history.end(), recent.end() - count, recent.end());
}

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
}

void ReplayHistory::Describe(base::Description<ReplayHistory>& type) {
  type.Name("ReplayHistory").Field<&ReplayHistory::history>("History");
}

}  // namespace match
