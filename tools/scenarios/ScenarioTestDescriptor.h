#pragma once

#include <functional>
#include <span>
#include <string>
#include <vector>

#include "tools/scenarios/IntegrationTest.h"

namespace football {

// One situation in the catalogue, and what came of its last run.
struct ScenarioTestDescriptor {
  enum class ResultValue : int32_t { None, Success, Failure };

  std::string path;  // "Integration Tests/Movement Tests/Misc"
  std::string name;  // "Jockey test"
  std::string description = "No additional info";
  std::string testCode;
  bool useForAutomatedTesting = true;
  bool useForSmokeTesting = false;
  std::function<std::shared_ptr<IntegrationTest>()> scenarioDynamicBuilder;  // a new one for each run

  ResultValue result = ResultValue::None;
  std::vector<PredicateStatus> messages;

  std::string FullName() const { return path + "/" + name; }

  // As people read it: "MoveToPoint [angle=45]" becomes "move to point [angle=45]" but for its first letter.
  static std::string CreateName(std::string_view methodName);
};

// What is said of a situation besides how it is built.
struct ScenarioTraits {
  std::string tooltip;
  std::string testCode;
  bool useForAutomatedTesting = true;  // otherwise it is offered to people only
  bool useForSmokeTesting = false;
};

// A number that a situation is built with, and all the values that it takes.
struct ScenarioParameter {
  std::string name;
  std::vector<int32_t> values;
};

// Adds the situations of one suite to a catalogue:
//
//   TestBatch batch(catalogue, "Movement Tests/Misc");
//   batch.Add("JockeyTest", &JockeyTest);
//   batch.Add("PickUpBall", {{"distance", {2, 10}}, {"angle", {0, 90}}}, [](auto values) { ... values[0] ... });
class TestBatch {
 public:
  using Factory = std::function<std::shared_ptr<IntegrationTest>()>;
  using ParametrisedFactory = std::function<std::shared_ptr<IntegrationTest>(std::span<const int32_t> values)>;

  // The traits are those of situations that have none of their own.
  TestBatch(std::vector<ScenarioTestDescriptor>& catalogue, const std::string& name, ScenarioTraits traits = {})
      : catalogue(catalogue), path("Integration Tests/" + name), traits(std::move(traits)) {}

  void Add(std::string_view methodName, Factory factory) { Add(methodName, std::move(factory), traits); }
  void Add(std::string_view methodName, Factory factory, const ScenarioTraits& ownTraits);
  // One for each combination of values. The first parameter changes fastest.
  void Add(std::string_view methodName, const std::vector<ScenarioParameter>& parameters,
           const ParametrisedFactory& factory);

 private:
  std::vector<ScenarioTestDescriptor>& catalogue;
  const std::string path;
  const ScenarioTraits traits;
};

}  // namespace football
