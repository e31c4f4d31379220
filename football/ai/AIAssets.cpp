/*
 * Loads the settings of teams from JSON on first request and keeps them for later ones. The
 * rigging and highlight settings start as copies of the default ones and are then overlaid by
 * their own files. A difficulty is put together from its file and from a tactical influence, which
 * difficulties may share. References and pointers handed out point into this object, so they end
 * with it.
 */
#include "football/ai/AIAssets.h"

#include "base/Checked.h"
#include "core/QvLog.h"
#include "core/json/JsonMapper.h"
#include "core/registry/GenericSingleton.h"
#include "platform/Services.h"
#include "platform/storage/Assets.h"

namespace football {
namespace {

// A name that is no member of the enumeration throws, so a typing error in a file does not turn
// into some default.
template <class Enum>
Enum ReadEnum(std::string_view name) {
  const auto value = base::ParseEnum<Enum>(name);
  if (!value) throw base::ArgumentException("Unknown value " + std::string(name));
  return *value;
}

// These files name the members of enumerations, so that people can read them.
class SettingsMapper : public core::ConfiguredJsonMapper {
 public:
  SettingsMapper() : ConfiguredJsonMapper({}, false) {
    ReadByName<TeamMentality, FocusPassing, PassingStyle, PressingStyle, TacklingStyle, Marking, OffsideTrap,
               PassInfluenceType, RiggingType>();
  }

 private:
  // Registers one importer for each type in the list. An enumeration added to the settings has to
  // be added to that list too, or its names have no importer here.
  template <class... Enum>
  void ReadByName() {
    (RegisterImporter<std::string_view, Enum>(&ReadEnum<Enum>), ...);
  }
};

template <class Asset>
void Read(Asset& asset, const std::string& text) {
  SettingsMapper().ToObject(asset, text);
}

// What a difficulty says of its tactical influence: its name.
struct InfluenceReference {
  // AIDifficulty holds the loaded influence and has no described field for its name, so the same
  // text is read a second time into this struct.
  std::string tacticalInfluenceConfig;
};
void Describe(base::Description<InfluenceReference>& type) {
  type.Name("InfluenceReference").Field<&InfluenceReference::tacticalInfluenceConfig>("TacticalInfluenceConfig");
}

struct HeadlessRunsAIConfigurations {
  std::vector<std::string> aIDifficulties;
  // -1 leaves this end of the range open, here and in the next field.
  int32_t startingIndexInclusive = -1;
  int32_t endingIndexExclusive = -1;
};
void Describe(base::Description<HeadlessRunsAIConfigurations>& type) {
  using Runs = HeadlessRunsAIConfigurations;
  type.Name("HeadlessRunsAIConfigurations").Field<&Runs::aIDifficulties>("AIDifficulties");
  type.Field<&Runs::startingIndexInclusive>("StartingIndexInclusive");
  type.Field<&Runs::endingIndexExclusive>("EndingIndexExclusive");
}

}  // namespace

AIAssets& AIAssets::I() {
  static std::unique_ptr<AIAssets> instance;
  if (!instance) {
    instance = std::make_unique<AIAssets>(platform::Resources());
    // Once this callback has run, the next call of I() builds a new instance and reads the files
    // again.
    core::Singletons::Add([] { instance = nullptr; });
  }
  return *instance;
}

const ProxyAiSettings& AIAssets::DefaultProxyAiSettings() {
  if (settings) return *settings;
  // Kept only after the check, so if loading throws, the next call tries again.
  auto loaded = std::make_unique<ProxyAiSettings>();
  Read(*loaded, files.LoadText("Settings/DefaultProxyAiSettings"));
  if (loaded->passDistanceToBallSpeedForGroundPass.points.empty() ||
      loaded->passDistanceToTimeForHighPass.points.empty())
    throw base::Exception("Without the speeds of passes nobody can play");
  settings = std::move(loaded);
  return *settings;
}

const ProxyAiSettings& AIAssets::RiggingProxyAiSettings() {
  if (!riggingSettings) {
    // Copying the default settings first means that the file needs to name only what differs.
    riggingSettings = std::make_unique<ProxyAiSettings>(DefaultProxyAiSettings());
    Read(*riggingSettings, files.LoadText("Settings/RiggingProxyAiSettings"));
    // Set after reading, so it wins over whatever the file says.
    riggingSettings->enableDefaultRigging = RiggingType::DefaultRigging;
  }
  return *riggingSettings;
}

const ProxyAiSettings& AIAssets::HighlightProxyAiSettings() {
  if (!highlightSettings) {
    highlightSettings = std::make_unique<ProxyAiSettings>(DefaultProxyAiSettings());
    Read(*highlightSettings, files.LoadText("Settings/HighlightProxyAiSettings"));
  }
  return *highlightSettings;
}

// Entries of a std::map stay where they are when others are added, so references returned earlier
// remain valid. A name without a file is kept as well, and later calls find it without looking for
// the file.
const AIDifficulty& AIAssets::GetAiDifficultyByName(const std::string& name) {
  if (const auto known = difficulties.find(name); known != difficulties.end()) return known->second;
  AIDifficulty difficulty;
  const std::string path = "AILevels/" + name;
  if (const auto text = files.FindText(path)) {
    Read(difficulty, *text);
    InfluenceReference influence;
    Read(influence, *text);
    if (!influence.tacticalInfluenceConfig.empty())
      difficulty.tacticalInfluenceConfig = LoadTacticalInfluence(influence.tacticalInfluenceConfig);
  } else {
    core::QvLog::FatalError("No difficulty settings at " + path);
  }
  // Reached when the file is missing or names no influence. After this each difficulty has one,
  // which TacticalInfluence() relies on.
  if (!difficulty.tacticalInfluenceConfig) difficulty.tacticalInfluenceConfig = LoadDefaultTacticalInfluence();
  return difficulties.emplace(name, std::move(difficulty)).first->second;
}

std::shared_ptr<const TacticalInfluenceConfig> AIAssets::LoadTacticalInfluence(const std::string& name) {
  // Makes an empty entry for a new name. It is filled only at the end, so if reading throws, it
  // stays empty and the next call loads again.
  auto& influence = tacticalInfluences[name];
  if (influence) return influence;
  auto loaded = std::make_shared<TacticalInfluenceConfig>();
  const std::string path = "TacticalConfig/" + name;
  if (const auto text = files.FindText(path))
    Read(*loaded, *text);
  else
    core::QvLog::FatalError("Failed loading default tactical config at " + path);
  // Whoever tackles looks into his table, so each has a row.
  for (TacklingStyleTable* table : {&loaded->easyTackling, &loaded->normalTackling, &loaded->hardTackling})
    if (table->tacklingTable.empty()) table->tacklingTable.push_back({0, 1.5f, 3, 0.3f, 0.2f});
  // An empty table has by now received a row that starts at 0 seconds, so GetTacklingData finds
  // one for each valid time.
  influence = std::move(loaded);
  return influence;
}

std::vector<std::pair<std::string, const AIDifficulty*>> AIAssets::LoadHeadlessConfigs() {
  HeadlessRunsAIConfigurations runs;
  Read(runs, files.LoadText("DataAssetSingletons/HeadlessRunsAIConfigurations"));
  const auto count = int32_t(runs.aIDifficulties.size());
  // With three names, a start of 1 and an end of -1, the configurations at 1 and 2 are returned.
  // If the start is not below the end, the list is empty.
  const int32_t first = runs.startingIndexInclusive == -1 ? 0 : runs.startingIndexInclusive;
  const int32_t last = runs.endingIndexExclusive == -1 ? count : runs.endingIndexExclusive;
  std::vector<std::pair<std::string, const AIDifficulty*>> configs;
  for (int32_t i = first; i < last; ++i) {
    const std::string& name = base::At(runs.aIDifficulties, i);
    // The pointer leads into the map of difficulties, so loading the next one does not disturb it.
    configs.emplace_back(name, &GetAiDifficultyByName(name));
  }
  return configs;
}

}  // namespace football
