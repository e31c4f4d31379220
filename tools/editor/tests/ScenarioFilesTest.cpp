#include "tools/editor/ScenarioFiles.h"

#include <gmock/gmock.h>

#include "core/json/JsonMapper.h"
#include "core/registry/GenericSingleton.h"
#include "match/scenarios/ScenarioChecks.h"
#include "match/scenarios/ScenarioLibrary.h"
#include "platform/Services.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/storage/TemporaryFolder.h"
#include "tools/editor/NewScenarios.h"
#include "tools/editor/ScenarioDataWrapperCommands.h"

namespace editor {
namespace {

using platform::Path;
using platform::ReadText;
using platform::WriteFile;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

struct ScenarioFilesTest : testing::Test {
  ScenarioFilesTest() {
    std::filesystem::current_path(folder.path);
    platform::MakeFolder("assets/scenarios");
  }
  ~ScenarioFilesTest() override {
    core::Singletons::Clear();
    std::filesystem::current_path(before);
  }

  const Path before = std::filesystem::current_path();
  platform::HeadlessHost host;
  platform::TemporaryFolder folder;
  platform::Services services{platform::FolderPaths::Under(platform::ShippedFolder(), folder.path)};
  ScenarioFiles files{folder / "assets/scenarios"};
};

TEST_F(ScenarioFilesTest, OnlyWhatCanBePlayedComesIntoTheGame) {
  auto playable = *match::ScenarioLibrary::Instance().Find("Easy_3");
  auto draft = CreateScenario({.attackingNum = 3, .defendingNum = 2});
  files.Save(draft, "draft");
  files.Save(playable, "TestingDefenseScenarios/Counter");
  EXPECT_THAT(files.Names(), ElementsAre("draft", "TestingDefenseScenarios/Counter"));
  EXPECT_EQ(core::JsonMapper::ToJson(files.Open("draft")), core::JsonMapper::ToJson(draft));

  WriteFile(folder / "assets/scenarios/by hand.json", ReadText(folder / "assets/scenarios/draft.json"));
  EXPECT_EQ(files.Open("by hand").scenarioName, "by hand") << "whatever is offered can be opened";
  std::filesystem::remove(folder / "assets/scenarios/by hand.json");

  auto lonely = playable;
  lonely.playerWithBallIndex = -1;
  auto twoKeepers = draft;
  twoKeepers.attackingTeamData.positionsOnPitch = {match::PositionOnPitch::GK, match::PositionOnPitch::GK,
                                                   match::PositionOnPitch::MC};
  const struct {
    const match::ScenarioDataWrapper& scenario;
    const char* name;
    const char* reason;
  } refused[] = {{lonely, "TestingDefenseScenarios/Counter", "nobody has the ball"},
                 {draft, "GeneratedScenarios/Easy/Counter", "eleven players"},
                 {playable, "GeneratedScenarios/Easy/Counter", "looks like Easy_3"},
                 {playable, "TestingDefenseScenarios/Easy_3", "Another scenario is called"},
                 {twoKeepers, "draft", "two goalkeepers"},
                 {draft, "", "needs a name"},
                 {draft, "../draft", "Nobody plays"},
                 {draft, "..", "letters"}};
  const auto before = ReadText(folder / "assets/scenarios/TestingDefenseScenarios/Counter.json");
  for (const auto& [scenario, name, reason] : refused)
    EXPECT_THAT([&] { files.Save(scenario, name); }, ThrowsMessage<std::exception>(HasSubstr(reason))) << name;
  EXPECT_EQ(ReadText(folder / "assets/scenarios/TestingDefenseScenarios/Counter.json"), before);
  EXPECT_EQ(files.Names().size(), 2u);
}

TEST_F(ScenarioFilesTest, BrokenFilesAreRefusedWithAReason) {
  const std::pair<const char*, const char*> broken[] = {
      {"{", ""},
      {"[]", "no scenario"},
      {R"({"playerWithTheBallIndex": 1})", "no scenario"},
      {R"({"AttackingTeamData": {"Positions": [{"x": 1}]}, "DefendingTeamData": {}})", "faces"},
      {R"({"AttackingTeamData": {}, "DefendingTeamData": {}, "Props": [{"Type": 2, "IsAnimated": true}]})", "moves"}};
  for (const auto& [text, reason] : broken) {
    WriteFile(folder / "assets/scenarios/broken.json", text);
    EXPECT_THAT([&] { files.Open("broken"); }, ThrowsMessage<std::exception>(HasSubstr(reason))) << text;
  }
  EXPECT_ANY_THROW(files.Open("missing"));
}

void WriteImport(const char* file, int32_t players, int32_t ball) {
  std::string text = R"({"Players": [)";
  for (int32_t i = 0; i < players; ++i)
    text += (i ? "," : "") + std::string(R"({"Position": {"x": )") + std::to_string(i) +
            R"(, "y": 0, "z": 1}, "Orientation": 90, "HasBall": )" + (i == ball ? "true}" : "false}");
  platform::MakeFolder(Path(file).parent_path());
  WriteFile(file, text + "]}");
}

TEST_F(ScenarioFilesTest, SituationsOfOtherProgramsComeIntoTheGame) {
  using Commands = ScenarioDataWrapperCommands;
  WriteImport("Scenarios/Import/Easy/one.json", 22, 14);
  WriteImport("Scenarios/Import/Easy/two.json", 15, -1);
  WriteImport("Scenarios/Import/Hard/three.json", 22, 0);
  Commands::ImportScenarios();
  const auto read = [](const char* file) { return match::ReadScenario(ReadText(file)); };
  EXPECT_EQ(read("Scenarios/VeskFormat/Easy/one.json").playerWithBallIndex, 14);
  EXPECT_EQ(read("Scenarios/VeskFormat/Easy/one.json").defendingTeamData.positions[0], match::Vector3(11, 0, 1));
  EXPECT_EQ(read("Scenarios/VeskFormat/Easy/two.json").defendingTeamData.positions.size(), 4u);

  WriteFile("Scenarios/Import/Hard/broken.json", "{");
  EXPECT_ANY_THROW(Commands::ImportScenarios());
  EXPECT_EQ(read("Scenarios/VeskFormat/Hard/three.json").playerWithBallIndex, 0) << "what was there stays";

  Commands::CopyScenariosToGeneratedFolder(1);
  EXPECT_THAT(files.Names(), ElementsAre("GeneratedScenarios/Easy/one", "GeneratedScenarios/Hard/three"));
  Commands::FixGoalkeepersInGeneratedScenarios();
  EXPECT_EQ(files.Open("GeneratedScenarios/Hard/three").defendingTeamData.positions[0], match::Vector3(52, 0, 0));

  const std::string file = "assets/scenarios/GeneratedScenarios/Hard/three.json";
  Commands::SaveCriteriaForAllScenarios("assets");
  EXPECT_EQ(read(file.c_str()).endingCriteria.actionTypes.size(), 6u);
  Commands::ProcessScenarioToBeProto(file);
  const auto converted = ReadText(file);
  EXPECT_ANY_THROW(Commands::ProcessScenarioToBeProto(file)) << "once is enough";
  EXPECT_EQ(ReadText(file), converted);
}

TEST_F(ScenarioFilesTest, WhoeverHasTheBallNeedsRoomBesideHim) {
  const struct {
    float z, orientation;
    int32_t ball;
    bool isSuspicious;
  } cases[] = {{28, 0, 0, true}, {28, 180, 0, false}, {-30, 90, 0, true}, {0, 0, -1, true}};
  for (const auto& [z, orientation, ball, isSuspicious] : cases) {
    auto scenario = CreateScenario({.attackingNum = 1, .defendingNum = 0});
    scenario.attackingTeamData.positions = {{0, 0, z}};
    scenario.attackingTeamData.orientations = {orientation};
    scenario.playerWithBallIndex = ball;
    files.Save(scenario, "one");
    EXPECT_EQ(ScenarioValidator::ValidateScenarios(), isSuspicious ? "assets/scenarios/one.json" : "") << z;
  }
}

}  // namespace
}  // namespace editor
