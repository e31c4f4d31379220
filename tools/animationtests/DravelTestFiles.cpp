/*
 * Turns JSON files into animation tests, and stores reference results and run reports. Parse first
 * takes out the lists whose elements name their class, creates each element from that name, and
 * leaves the rest of the document to the mapper. ReadTest then adds what the file doesn't say: its
 * path, the implicit conditions and the reference results from the file beside it. One mapper, set
 * up on first use, serves all of this. The Describe methods at the end fix the names under which
 * members stand in files, and CheckNames refuses others.
 */
#include "tools/animationtests/DravelTestFiles.h"

#include "base/Text.h"
#include "core/json/ConfiguredJsonMapper.h"
#include "core/json/JsonData.h"
#include "core/json/JsonReader.h"
#include "tools/animationtests/BallConditions.h"
#include "tools/animationtests/DravelTestMetrics.h"
#include "tools/animationtests/PlayerConditions.h"

namespace football {
namespace {

using core::ConfiguredJsonMapper;
using core::JsonData;
using platform::Path;

// Such a file has the extension .json too, so ReadAllTests has to sort it out by this longer
// ending.
constexpr std::string_view ReferencesEnding = ".references.json";

// Registers one importer for each enum in the pack. A name the enum doesn't have throws, so a
// typing error doesn't pass as some default value.
template <class... Enums>
void MapByNames(ConfiguredJsonMapper& mapper) {
  (mapper.RegisterImporter<std::string_view, Enums>([](std::string_view name) {
    const auto value = base::ParseEnum<Enums>(name);
    if (!value) throw base::FormatException("Unknown name: " + std::string(name));
    return *value;
  }),
   ...);
}

// Lets a file say 2 where an expression such as "2 * speed" could stand: the number is turned into
// text and goes the same way as an expression. Importers belong to a pair of types, so each kind
// of number needs its own.
template <class... Numbers>
void MapNumbers(ConfiguredJsonMapper& mapper) {
  (mapper.RegisterImporter<Numbers, DravelTestParametrizedFloat>(
       [](Numbers number) { return DravelTestParametrizedFloat(base::ToText(double(number))); }),
   ...);
}

ConfiguredJsonMapper& Mapper() {
  static ConfiguredJsonMapper mapper({}, false);
  // The initializer of a static local runs once, on the first call, so the importers are in place
  // before anybody gets the mapper. It has to stand below the mapper, which it fills.
  static const bool isReady = [] {
    MapByNames<SpeedCategory, TrickType, PlayerCelebrationAttitude, BallContactType, DravelTest::PlayerAction,
               DravelTest::TrapSolverType, DravelMetricChangeCondition::TypeValues>(mapper);
    MapNumbers<int32_t, int64_t, double>(mapper);
    mapper.RegisterImporter<std::string_view, DravelTestParametrizedFloat>(
        [](std::string_view text) { return DravelTestParametrizedFloat(std::string(text)); });
    return true;
  }();
  (void)isReady;
  return mapper;
}

// Mappers pass over what a class doesn't have. Whoever has misspelt it in a test wants to hear of it.
void CheckNames(const JsonData& data, const base::Type& type) {
  // Goes down through lists and nested objects along with the described types. An input with "Tme"
  // in it ends in "PlayerInputDescriptor has no Tme", however deep it lies.
  if (data.IsArray() && type.element)
    for (const JsonData& element : data.Elements()) CheckNames(element, type.element());
  // A value whose type isn't described as an object has no member names to check.
  if (!data.IsObject() || type.kind != base::TypeKind::Object) return;
  for (const auto& [name, value] : data.Members()) {
    const base::FoundMember member = type.Find(name);
    if (!member) throw base::FormatException(type.name + " has no " + name);
    CheckNames(value, member.member->type());
  }
}

// Takes a list out of the document, in which each element names its class.
template <class Element>
void TakeElements(JsonData& document, std::string_view name, std::vector<std::shared_ptr<Element>>& list) {
  // A test may do without the list; it then stays empty.
  if (!document.ContainsKey(name)) return;
  for (JsonData data : document[name].Elements()) {
    const std::string className = data["Class"].GetString();
    const base::Type* type = base::FindType(className);
    // The class must also fit the list: a metric under "Conditions" is refused like an unknown
    // name.
    if (!type || !type->Is(base::TypeOf<Element>()))
      throw base::FormatException("Unknown class in " + std::string(name) + ": " + className);
    // "Class" is no member of the element, so CheckNames would throw for it.
    data.Remove("Class");
    CheckNames(data, *type);
    auto& element = list.emplace_back(CreateElement<Element>(*type));
    Mapper().ToObject(*element, data.ToJson());
  }
  // DravelTest describes no member of this name. Left in the document, the list would make the
  // check of the remaining names in Parse throw.
  document.Remove(name);
}

std::shared_ptr<DravelTest> Parse(const std::string& text) {
  // Has to come before the elements are taken, since their classes are looked up by name among the
  // registered types.
  RegisterElementClasses();
  core::JsonReader reader(text);
  reader.Read();
  JsonData document = JsonData::Read(reader);
  auto test = std::make_shared<DravelTest>();
  TakeElements(document, "Conditions", test->conditions);
  TakeElements(document, "AggregatedConditions", test->aggregatedConditions);
  TakeElements(document, "Metrics", test->metrics);
  TakeElements(document, "TestParameters", test->testParameters);
  // What is left now belongs to the test itself, so a misspelt list name such as "Condition" is
  // caught here.
  CheckNames(document, base::TypeOf<DravelTest>());
  Mapper().ToObject(*test, document.ToJson());
  return test;
}

// Nobody is to defend unless he is told to, in any test.
void AddImplicitConditions(DravelTest& test) {
  for (size_t i = 0; i < test.playerDescriptors.size(); ++i) {
    const auto& inputs = test.playerDescriptors[i].inputs;
    // One input with a defensive posture frees the player for the whole run. With two players, of
    // whom only the second has such an input, a single condition is added, for index 0.
    if (std::ranges::any_of(inputs, [](const auto& input) { return input.input.defensivePosture; })) continue;
    auto condition = std::make_shared<DravelTestDoNotUseDefensiveAnimationCondition>();
    condition->playerIndex = int32_t(i);
    test.implicitConditions.push_back(std::move(condition));
  }
}

// "Runs/Left.json" loses its extension and becomes "Runs/Left.references.json". concat adds the
// ending without a slash.
Path ReferencesOf(const DravelTest& test) { return Path(test.assetPath).replace_extension().concat(ReferencesEnding); }

// Results are matched to metrics by position: the outer list has an entry for each metric, the
// inner one for each run. Whoever reorders the metrics in a test's file by hand must reorder this
// file too. Entries beyond the shorter of the two lists are passed over.
void ReadReferenceResults(DravelTest& test) {
  // No file simply means that nothing has been recorded yet.
  if (!std::filesystem::exists(ReferencesOf(test))) return;
  const auto stored = Mapper().ToObject<std::vector<std::vector<MetricResult>>>(platform::ReadText(ReferencesOf(test)));
  for (size_t i = 0; i < std::min(stored.size(), test.metrics.size()); ++i)
    for (const MetricResult& result : stored[i]) test.metrics[i]->AddReferenceResult(result);
}

void Write(const std::string& text, const Path& path) {
  // Does nothing for a folder that is there already.
  std::filesystem::create_directories(path.parent_path());
  platform::WriteFile(path, text);
}

}  // namespace

// A class that files may name has to be in this list. Without it, reading ends in "Unknown class",
// and the editor doesn't offer it under "Add".
void RegisterElementClasses() {
  base::RegisterTypes<DravelTestPlayerAnimationCondition, DravelTestPlayerDirectionCondition,
                      DravelTestPlayerHasBallCondition, DravelTestPlayerOrientationCondition,
                      DravelTestPlayerPositionCondition, DravelTestPlayerRunThroughPositionCondition,
                      DravelTestPlayerSpeedInRangeCondition, DravelTestUseDefensiveAnimationCondition,
                      DravelTestBallEventCondition, DravelTestBallSpeedCondition, DravelMetricChangeCondition,
                      DravelTestAggregatedMetricsCondition, DravelTestKickDurationMetric,
                      DravelTestPlayerOrientationMetric, DravelTestAccelerationMetric, DravelTestAnimationMetric,
                      DravelTestDirectionChangeMetric, ConstParameterDescriptor, FloatParameterDescriptor,
                      SpeedCategoryParameterDescriptor>();
}

// Members are initialized in the order of their declaration, and assetPath is the last that needs
// the path. It alone may move from it: a member declared after it would find the string emptied.
DravelTestWrapper::DravelTestWrapper(std::shared_ptr<DravelTest> stored, std::string path)
    : test(std::move(stored)),
      name(Path(path).stem()),
      relativePath(base::Replace(path, DravelTest::TestFolderInAssets, "")),
      assetPath(std::move(path)) {}

// The try spans the whole body, so a failure at any step, be it JSON, a name or the reference
// results, comes out with the file's path in front and the cause attached.
std::shared_ptr<DravelTest> ReadTest(const Path& path) try {
  auto test = Parse(platform::ReadText(path));
  // Must be set before the reference results are read, because their file is found through it.
  test->assetPath = path.string();
  AddImplicitConditions(*test);
  // Needs the metrics that Parse has created, as the results are handed to them.
  ReadReferenceResults(*test);
  return test;
} catch (...) {
  const base::Exception cause = base::Exception::Current();
  throw base::Exception(path.string() + " is no animation test: " + cause.Text(), cause);
}

// Goes through subfolders as well. A file that can't be read as a test ends the whole call with
// its exception.
std::vector<DravelTestWrapper> ReadAllTests(const Path& folder) {
  std::vector<Path> paths;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
    if (entry.path().extension() == ".json" && !entry.path().string().ends_with(ReferencesEnding))
      paths.push_back(entry.path());
  // Directories are listed in no particular order; sorting gives the same order of tests each
  // time.
  std::ranges::sort(paths);
  std::vector<DravelTestWrapper> tests;
  for (const Path& path : paths) tests.emplace_back(ReadTest(path), path.string());
  return tests;
}

// A line for each run, so that one sees what has changed.
void WriteReferenceResults(const DravelTest& test) {
  const auto hasNone = [](const auto& metric) { return metric->ReferenceResults().empty(); };
  // Without any result, or without metrics, there is to be no file. Removing one that doesn't
  // exist is no error.
  if (std::ranges::all_of(test.metrics, hasNone)) return void(std::filesystem::remove(ReferencesOf(test)));
  std::vector<std::string> metrics;
  for (const auto& metric : test.metrics) {
    std::vector<std::string> runs;
    // Each result is put on a line of its own by hand, and the brackets around them make the
    // nested lists that ReadReferenceResults expects.
    for (const MetricResult& result : metric->ReferenceResults()) runs.push_back("  " + Mapper().ToJson(result));
    // A metric without results still gets an empty list: left out, it would shift the results of
    // the metrics after it to the wrong ones.
    metrics.push_back("[\n" + base::Join(runs, ",\n") + "\n]");
  }
  Write("[" + base::Join(metrics, ", ") + "]\n", ReferencesOf(test));
}

// Goes through the same mapper as ReadReport, so a stored report can be loaded again.
void WriteReport(const DravelTestRunReport& report, const Path& path) { Write(Mapper().ToJson(report), path); }

DravelTestRunReport ReadReport(const Path& path) {
  return Mapper().ToObject<DravelTestRunReport>(platform::ReadText(path));
}

// --- What files hold -------------------------------------------------------------------------------------------------

void BaseParameterDescriptor::Describe(base::Description<BaseParameterDescriptor>& type) {
  // These strings are what files contain, here and in the methods below. Renaming a C++ member is
  // harmless, but changing its string makes existing files fail in CheckNames.
  type.Name("BaseParameterDescriptor").Field<&BaseParameterDescriptor::name>("Name");
}

void ConstParameterDescriptor::Describe(base::Description<ConstParameterDescriptor>& type) {
  // The base brings "Name" along, which a parameter's entry in a file therefore may have too.
  type.Name("ConstParameterDescriptor").Base<BaseParameterDescriptor>();
  type.Field<&ConstParameterDescriptor::value>("Value");
}

void FloatParameterDescriptor::Describe(base::Description<FloatParameterDescriptor>& type) {
  using Self = FloatParameterDescriptor;
  type.Name("FloatParameterDescriptor").Base<BaseParameterDescriptor>();
  type.Field<&Self::minValue>("MinValue").Field<&Self::maxValue>("MaxValue").Field<&Self::step>("Step");
}

void SpeedCategoryParameterDescriptor::Describe(base::Description<SpeedCategoryParameterDescriptor>& type) {
  type.Name("SpeedCategoryParameterDescriptor").Base<BaseParameterDescriptor>();
  // Read and written through a getter and a setter, not as a field.
  type.Property<&SpeedCategoryParameterDescriptor::SelectedCategories,
                &SpeedCategoryParameterDescriptor::SetSelectedCategories>("SelectedCategories");
}

// A member of an input that isn't named here can't be set from a file: CheckNames throws for it.
void DravelTest::Input::Describe(base::Description<Input>& type) {
  type.Name("Input").Field<&Input::action>("Action");
  type.Field<&Input::maxErrorPerSecondForTackle>("MaxErrorPerSecondForTackle");
  type.Field<&Input::maxTimeToEnterTackle>("MaxTimeToEnterTackle");
  type.Field<&Input::abortBallContactForTackle>("AbortBallContactForTackle");
  type.Field<&Input::trickType>("TrickType").Field<&Input::trapSolverType>("TrapSolverType");
  type.Field<&Input::useKickAngle>("UseKickAngle").Field<&Input::kickVelocityX>("KickVelocityX");
  type.Field<&Input::kickVelocityY>("KickVelocityY").Field<&Input::kickVelocityZ>("KickVelocityZ");
  type.Field<&Input::kickHorizontalAngle>("KickHorizontalAngle").Field<&Input::kickSpeed>("KickSpeed");
  type.Field<&Input::kickVerticalAngle>("KickVerticalAngle").Field<&Input::kickSpin>("KickSpin");
  type.Field<&Input::isHighBall>("IsHighBall").Field<&Input::isTwoTouch>("IsTwoTouch");
  type.Field<&Input::ballHeightIndex>("BallHeightIndex");
  type.Field<&Input::targetPositionX>("TargetPositionX").Field<&Input::targetPositionZ>("TargetPositionZ");
  type.Field<&Input::shouldStopAtTargetPosition>("ShouldStopAtTargetPosition");
  type.Field<&Input::interceptionSpeed>("InterceptionSpeed").Field<&Input::orientation>("Orientation");
  type.Field<&Input::speedCategoryName>("SpeedCategoryName").Field<&Input::inputDirection>("InputDirection");
  type.Field<&Input::lookAtDirection>("LookAtDirection").Field<&Input::defensivePosture>("DefensivePosture");
  type.Field<&Input::celebrationAttitude>("CelebrationAttitude");
  type.Field<&Input::attitudeVariantSeed>("AttitudeVariantSeed");
  type.Field<&Input::isForceInterrupting>("IsForceInterrupting");
}

void DravelTest::PlayerInputDescriptor::Describe(base::Description<PlayerInputDescriptor>& type) {
  type.Name("PlayerInputDescriptor").Field<&PlayerInputDescriptor::time>("Time");
  type.Field<&PlayerInputDescriptor::input>("Input");
}

void DravelTest::PlayerDescriptor::Describe(base::Description<PlayerDescriptor>& type) {
  type.Name("PlayerDescriptor").Field<&PlayerDescriptor::name>("Name");
  type.Field<&PlayerDescriptor::initialPositionX>("InitialPositionX");
  type.Field<&PlayerDescriptor::initialPositionZ>("InitialPositionZ");
  type.Field<&PlayerDescriptor::initialOrientation>("InitialOrientation");
  // "Inputs" is a list, so the editor leaves it to the nested list in DrawPlayers.
  type.Field<&PlayerDescriptor::hasBall>("HasBall").Field<&PlayerDescriptor::inputs>("Inputs");
}

void DravelTest::BallKickDescriptor::Describe(base::Description<BallKickDescriptor>& type) {
  type.Name("BallKickDescriptor").Field<&BallKickDescriptor::time>("Time");
  type.Field<&BallKickDescriptor::velocityX>("VelocityX").Field<&BallKickDescriptor::velocityY>("VelocityY");
  type.Field<&BallKickDescriptor::velocityZ>("VelocityZ");
}

// Conditions, aggregated conditions, metrics and parameters are missing on purpose: TakeElements
// reads them, since their elements differ in class. The path isn't described either; ReadTest sets
// it from where the file lies.
void DravelTest::Describe(base::Description<DravelTest>& type) {
  type.Name("DravelTest").Field<&DravelTest::dontUseForAutomatedTests>("DontUseForAutomatedTests");
  type.Field<&DravelTest::useForSmokeTests>("UseForSmokeTests");
  type.Field<&DravelTest::testCode>("TestCode").Field<&DravelTest::comment>("Comment");
  type.Field<&DravelTest::maxDurationAfterLastInput>("MaxDurationAfterLastInput");
  type.Field<&DravelTest::playerDescriptors>("PlayerDescriptors");
  type.Field<&DravelTest::ballInitialPositionX>("BallInitialPositionX");
  type.Field<&DravelTest::ballInitialPositionZ>("BallInitialPositionZ");
  type.Field<&DravelTest::ballKickDescriptors>("BallKickDescriptors");
  type.Field<&DravelTest::testExpressions>("TestExpressions");
}

}  // namespace football
