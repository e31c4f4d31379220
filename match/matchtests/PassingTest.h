#pragma once

#include "match/matchtests/MatchTest.h"

namespace match {

enum class PassInputType : int32_t { Absolute, RelativeToReceiverDeployment, RelativeToReceiverPosition };

constexpr auto EnumNames(PassInputType) {
  using enum PassInputType;
  return std::to_array<base::EnumName<PassInputType>>({{Absolute, "Absolute"},
                                                       {RelativeToReceiverDeployment, "RelativeToReceiverDeployment"},
                                                       {RelativeToReceiverPosition, "RelativeToReceiverPosition"}});
}

// Runs as it was told, one way after the other.
struct MovementTestBehaviourData {
  float orientation = 0;  // degrees about the vertical axis
  SpeedCategory speed = SpeedCategory::Stop;
  float duration = -1;  // seconds; the last one may go on for ever
};
void Describe(base::Description<MovementTestBehaviourData>& type);
using PlayerTestBehaviour = std::vector<MovementTestBehaviourData>;

// A player passes to another one, and it ends soon after that one has the ball. Without that it doesn't.
class PassingTest final : public MatchTest, public std::enable_shared_from_this<PassingTest> {
 public:
  static constexpr PlayerId Passer = {9}, Receiver = {10};

  TestDeploymentPosition passerDeployment, receiverDeployment;
  PlayerTestBehaviour receiverBehaviour;
  match::PassInputData passInputData;
  match::PassInputType passInputType = PassInputType::Absolute;  // how its position is meant
  float passInputDelay = 0;                                      // seconds

  void Tick() override;
  void ApplyUserInput() override;
  Commands CalculateInitialCommands(HighlightContextBase& context) override;
  std::vector<Player> GetAttackingPlayers() const override {
    return {{Passer, passerDeployment, true}, {Receiver, receiverDeployment, false}};
  }

 protected:
  void Reset() override { passFinished = false; }

 private:
  bool passFinished = false;
};

float Lerp(float lower, float upper, float way);
TestDeploymentPosition Lerp(const TestDeploymentPosition& lower, const TestDeploymentPosition& upper, float way);
PassInputData Lerp(const PassInputData& lower, const PassInputData& upper, float way);  // lofted as the lower one

// Values at even steps from the lower to the upper one; only the lower one for a single point.
template <class T>
struct TestRange {
  T lower = {}, upper = {};
  int32_t numberOfPoints = 1;

  // The steps add up as floats do: with 11 points and some other numbers the last one is left out, and the numbers of
  // tests are known so.
  std::vector<T> GetAllValues() const {
    if (numberOfPoints <= 1) return {lower};
    std::vector<T> values;
    const float step = 1 / float(numberOfPoints - 1);
    for (float way = 0; way <= 1; way += step) values.push_back(Lerp(lower, upper, way));
    return values;
  }
};

template <class T>
void Describe(base::Description<TestRange<T>>& type) {
  type.template Field<&TestRange<T>::lower>("Lower").template Field<&TestRange<T>::upper>("Upper");
  type.template Field<&TestRange<T>::numberOfPoints>("NumberOfPoints");
}

// Makes a test of each combination.
struct PassingTestGenerator {
  TestRange<TestDeploymentPosition> passerDeployment, receiverDeployment;
  PlayerTestBehaviour receiverBehaviour;
  TestRange<PassInputData> passInput;
  match::PassInputType passInputType = PassInputType::Absolute;
  TestRange<float> passInputDelay;

  std::vector<std::shared_ptr<PassingTest>> GenerateTests() const;
};
void Describe(base::Description<PassingTestGenerator>& type);

// Those that the game ships with, from assets/Settings/PassingTests.json, by name.
struct PassingTests : core::SingletonDataAssetResources<PassingTests> {
  std::map<std::string, PassingTestGenerator> generators;

  static void Describe(base::Description<PassingTests>& type);

  // For the console: adds some until the game ends, written as in the file, or takes others in their place.
  static void CreatePassingTest(const std::string& name, const std::string& json);
};

}  // namespace match
